import type { TorrentFilePreview } from "@/core/records/torrent"
import type { SampleFile } from "../library/local-files"
import { isOfOddGroup } from "../library/odd-releases"
import { previewFiles } from "../library/releases"
import { streamedFile } from "../library/streamed-file"
import { signedAddress } from "../media-addresses"
import type { Call } from "../operation"
import { RequestFailure } from "../request-failure"
import { SPECIAL_VIDEO_MARKS } from "../video/special-video-marks"
import { findAnime } from "./anime"
import { closeMediaPlayer, play } from "./playback-manager"
import type { PlaybackWatcher } from "./playback-watcher"
import type { SelectedTorrent, StreamRequest } from "./stream-selection"
import { openInPlayer } from "./video-opening"
import { closePlayer } from "./video-playback"

/**
 * Opens a stream in the player that the request selects: the built-in player, a media player that the server starts, or
 * an external player. Returns a function that closes the player, or undefined for external ones.
 */
export function openStream(
    call: Call,
    { mediaId, episodeNumber, playbackType }: StreamRequest,
    file: SampleFile,
    streamType: "torrent" | "debrid",
    watcher: PlaybackWatcher,
): (() => void) | undefined {
    if (playbackType === "nativeplayer") {
        openInPlayer(call, file, streamType, watcher)
        return () => closePlayer(call)
    }
    if (playbackType === "default") {
        play(call, file, watcher)
        return () => closeMediaPlayer(call)
    }
    call.tell("external-player-open-url", {
        url: signedAddress(call.state, "/api/v1/directstream/stream", { path: file.path }, "{{SCHEME}}://{{HOST}}"),
        mediaId,
        episodeNumber,
        mediaTitle: findAnime(call.state, mediaId).media.title.userPreferred,
        subtitleUrls: [],
    })
}

/**
 * Returns the file that the user selected or, if there is none, the one that probably contains the episode. Sets the
 * file's episode number to the requested one.
 */
export function pickFile(
    { state }: Call,
    { mediaId, episodeNumber }: StreamRequest,
    torrent: SelectedTorrent,
    isChosen: (file: TorrentFilePreview) => boolean,
): SampleFile {
    const anime = findAnime(state, mediaId)
    const files = previewFiles(anime, torrent, episodeNumber)
    const picked = files.find(isChosen) ?? files.find(({ isLikely }) => isLikely)
    const file = picked && streamedFile(anime, Number(picked.episodeNumber))
    if (!file) throw new RequestFailure(404, `${torrent.name} has no episode ${episodeNumber}`)
    const isSlow = isOfOddGroup(torrent, "slowToStart")
    return {
        ...file,
        name: isSlow ? file.name.replace(".mkv", ` ${SPECIAL_VIDEO_MARKS.slowToStart}.mkv`) : file.name,
        metadata: { ...file.metadata, episode: episodeNumber, aniDBEpisode: String(episodeNumber) },
    }
}
