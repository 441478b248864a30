import { VideoRooms } from '../video-rooms';

/** In place of the video service: rooms that join the windows of one browser. */
export async function loadVideoRooms(): Promise<VideoRooms> {
  return (await import('./window-rooms')).windowRooms;
}
