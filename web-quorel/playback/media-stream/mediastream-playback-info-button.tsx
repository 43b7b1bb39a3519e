import { Info } from "lucide-react"
import { Alert } from "@/ui/feedback/alert"
import { Button } from "@/ui/feedback/button"
import { Modal } from "@/ui/overlays/modal"
import { isCodecSupported } from "./codec-support"
import type { Mediastream } from "./use-mediastream"

/**
 * A button whose dialog shows how the file is streamed, and lets the user switch between direct play and transcoding if
 * possible.
 */
export function MediastreamPlaybackInfoButton({
    mediastream: { container, streamType, setStreamType, settings },
}: {
    mediastream: Mediastream
}) {
    if (!container) return null
    const { path, mimeCodec, video, audios } = container.mediaInfo ?? {}
    const isSupported = isCodecSupported(mimeCodec)
    const audioCodecs = [...new Set(audios?.map((audio) => audio.mimeCodec))].join(", ")
    return (
        <Modal
            title="Playback"
            trigger={
                <Button intent="gray-basic" size="sm" leftIcon={<Info />}>
                    Playback info
                </Button>
            }
        >
            <div className="space-y-4 text-sm">
                <p className="wrap-anywhere text-muted">{path}</p>
                {isSupported ? (
                    <Alert
                        intent="success"
                        description="File video and audio codecs are compatible with this client. Direct play is recommended."
                    />
                ) : (
                    <Alert
                        intent="warning"
                        description="File video and audio codecs are not compatible with this client. Transcoding is needed."
                    />
                )}
                <dl className="grid grid-cols-[auto_minmax(0,1fr)] gap-x-4 gap-y-1.5 [&_dd]:break-words [&_dt]:text-muted">
                    <dt>Stream type: </dt>
                    <dd>{streamType.toUpperCase()}</dd>
                    <dt>Video codec: </dt>
                    <dd>{video?.mimeCodec}</dd>
                    <dt>Audio codec: </dt>
                    <dd>{audioCodecs}</dd>
                </dl>
                <div className="flex flex-wrap items-center gap-2">
                    <Modal
                        title="Media Container Data"
                        contentClass="max-w-3xl"
                        trigger={
                            <Button intent="gray-subtle" size="sm">
                                More data
                            </Button>
                        }
                    >
                        <pre className="max-h-[60dvh] overflow-auto whitespace-pre-wrap break-all font-mono text-xs">
                            {JSON.stringify(container, null, 2)}
                        </pre>
                    </Modal>
                    {streamType === "direct" && (
                        <Button
                            size="sm"
                            disabled={!settings?.disableAutoSwitchToDirectPlay}
                            onClick={() => setStreamType("transcode")}
                        >
                            Switch to transcoding
                        </Button>
                    )}
                    {streamType === "transcode" && isSupported && (
                        <Button size="sm" onClick={() => setStreamType("direct")}>
                            Switch to direct play
                        </Button>
                    )}
                </div>
                {streamType === "direct" && !settings?.disableAutoSwitchToDirectPlay && (
                    <p className="text-muted">
                        Enable 'Prefer transcoding' in the media streaming settings if you want to switch to transcoding
                    </p>
                )}
            </div>
        </Modal>
    )
}
