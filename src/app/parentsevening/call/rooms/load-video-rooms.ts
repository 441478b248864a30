// Safari's calls can lack picture or sound in a page that has zones, unless they know its connections.
import 'zone.js/plugins/webapis-rtc-peer-connection';
import { loadSurely } from '../../../core/faults/load-surely';
import { VideoRooms } from './video-rooms';

/** Fetches the video service's client. The development build puts the file of this name in `stand-in/` in its place. */
export async function loadVideoRooms(): Promise<VideoRooms> {
  // Its own types know neither the default export of its old module format, nor events by a table of their names.
  const { default: client } = (await loadSurely(() => import('twilio-video'))) as unknown as {
    default: Omit<VideoRooms, 'createLocalDataTrack'> & {
      LocalDataTrack: new () => ReturnType<VideoRooms['createLocalDataTrack']>;
    };
  };
  return {
    isSupported: client.isSupported,
    createLocalVideoTrack: (options) => client.createLocalVideoTrack(options),
    createLocalAudioTrack: (options) => client.createLocalAudioTrack(options),
    createLocalDataTrack: () => new client.LocalDataTrack(),
    connect: (token, options) => client.connect(token, options),
  };
}
