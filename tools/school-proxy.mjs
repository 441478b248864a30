// Leads the client's calls to the local school server, so that both share one address.
const target = process.env.SCHOOL_SERVER;

export default { '/api': { target }, '/provisioning': { target }, '/idp': { target } };
