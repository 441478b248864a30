// The client listens with `addEventListener`. Following the hundreds of properties like `onclick` too would take about
// half of the time that the zones cost at each start.
Object.assign(globalThis, { __Zone_disable_on_property: true });
