/*
 * Lets the user pick how video is played on this device: with the built-in player, or with
 * separate methods for downloaded and streamed media. The choices go through the device playback
 * hooks and take effect at once, each followed by a toast, so there is no save button. The
 * built-in player overrides the two cards, which are then marked as overridden but keep their
 * values. An alert appears if a card relies on an external link that hasn't been set.
 */
import { useSetAtom } from "jotai"
import { AppWindow, Cast, Clapperboard, ExternalLink } from "lucide-react"
import { toast } from "@/core/browser/toast"
import { useServerStatus } from "@/core/state/server-status"
import { settingsSelectedTabAtom } from "@/core/state/settings-tab"
import {
    type MediaPlayback,
    useDevicePlaybackSettings,
    useMediastreamActiveOnDevice,
} from "@/playback/start/device-playback-settings"
import { useExternalPlayerLink } from "@/playback/start/use-external-player-link"
import { Alert } from "@/ui/feedback/alert"
import { Badge } from "@/ui/feedback/badge"
import { Button } from "@/ui/feedback/button"
import { Switch } from "@/ui/fields/switch"
import { hasLoader } from "@/ui/layout/place"
import { SettingsPageHeader } from "../../frame/settings-page-header"
import { PlayerEngineSettings } from "../../places"
import { SettingsCard } from "../../settings-card"
import { SavedAutomaticallyNote } from "../saved-automatically-note"
import { type PlaybackChoice, PlaybackChoiceGroup } from "./playback-choice-group"
import { BrowserPlayerPreview, DesktopPlayerPreview, ExternalLinkPreview } from "./playback-previews"

const tellOfUpdate = () => toast.success("Playback settings updated")

/**
 * Shared by the downloaded media and streaming cards. The value is also what gets stored, so it
 * can't be renamed freely.
 */
const DESKTOP_PLAYER: PlaybackChoice = {
    value: "default",
    title: "Desktop media player",
    description: "Open the stream in your configured player with automatic tracking.",
    icon: AppWindow,
    preview: <DesktopPlayerPreview />,
}

const EXTERNAL_LINK: PlaybackChoice = {
    value: "externalPlayerLink",
    title: "External player link",
    description: "Send the stream URL to another app using your custom scheme.",
    icon: ExternalLink,
    preview: <ExternalLinkPreview />,
}

export function VideoPlaybackPanel() {
    const { clientDevice, clientPlatform } = useServerStatus() ?? {}
    const { electronPlaybackMethod, setElectronPlaybackMethod } = useDevicePlaybackSettings()
    const usesBuiltInPlayer = electronPlaybackMethod === "nativePlayer"
    // The attribute data-overridden is set to undefined rather than false when it doesn't apply.
    // React would write false as the text "false", and a selector that tests for the attribute's
    // presence would still match.
    return (
        <>
            <SettingsPageHeader
                title="Video playback"
                description="Choose how anime is played on this device"
                icon={Clapperboard}
            />
            <p className="text-muted text-sm">
                Device: {clientDevice || "-"} / {clientPlatform || "-"}
            </p>
            <MissingLinkAlert />
            <SettingsCard title="Tovarin Quorel">
                <Switch
                    side="right"
                    label="Use built-in player"
                    help="When enabled, all media playback will use the built-in player (overrides settings below)"
                    value={usesBuiltInPlayer}
                    onValueChange={(isOn) => {
                        // Turning the switch off stores "default", which brings the two cards
                        // below back into force with the choices they had.
                        setElectronPlaybackMethod(isOn ? "nativePlayer" : "default")
                        tellOfUpdate()
                    }}
                />
                {usesBuiltInPlayer && hasLoader(PlayerEngineSettings) && <PlayerEngineSettings />}
            </SettingsCard>
            <div data-overridden={usesBuiltInPlayer || undefined} className="space-y-8">
                <DownloadedMediaCard />
                <StreamingCard />
            </div>
            <SavedAutomaticallyNote />
        </>
    )
}

function MissingLinkAlert() {
    const { externalPlayerLink } = useExternalPlayerLink()
    const { downloadedMediaPlayback, torrentStreamingPlayback } = useDevicePlaybackSettings()
    const selectTab = useSetAtom(settingsSelectedTabAtom)
    // One of the two methods is enough: "default" for downloads and "externalPlayerLink" for
    // torrents still needs a link.
    const isNeeded = [downloadedMediaPlayback, torrentStreamingPlayback].includes("externalPlayerLink")
    if (externalPlayerLink || !isNeeded) return null
    return (
        <Alert intent="alert-basic">
            <div className="flex flex-wrap items-center gap-3">
                No external player custom scheme has been set
                <Button intent="gray-subtle" size="sm" onClick={() => selectTab("external-player-link")}>
                    Add
                </Button>
            </div>
        </Alert>
    )
}

function DownloadedMediaCard() {
    // Until the server status has arrived this is false, so transcoding can't be chosen yet.
    const canTranscode = useServerStatus()?.mediastreamSettings?.transcodeEnabled === true
    const { downloadedMediaPlayback, setDownloadedMediaPlayback } = useDevicePlaybackSettings()
    const { activeOnDevice, setActiveOnDevice } = useMediastreamActiveOnDevice()

    // One choice is spread over two settings. "mediastream" stores the playback "default" and
    // turns activeOnDevice on, while "default" stores the same playback and turns it off.
    // "externalPlayerLink" changes the playback only and leaves activeOnDevice as it was.
    function choose(value: string): void {
        // Leaves before anything is stored, so no toast claims an update.
        if (value === "mediastream" && !canTranscode) return
        setDownloadedMediaPlayback(value === "externalPlayerLink" ? value : "default")
        if (value !== "externalPlayerLink") setActiveOnDevice(value === "mediastream")
        tellOfUpdate()
    }

    // Built on each render, unlike the other two options, because its text, badge and disabled
    // state depend on whether the server can transcode.
    const pagePlayer: PlaybackChoice = {
        value: "mediastream",
        title: "Transcoding / Direct Play",
        description: canTranscode
            ? "Play local files through an HTML5 video player, available on web."
            : "Enable transcoding first to use the browser player.",
        icon: Cast,
        preview: <BrowserPlayerPreview disabled={!canTranscode} />,
        badge: !canTranscode && (
            <Badge intent="warning" size="sm">
                Disabled
            </Badge>
        ),
        disabled: !canTranscode,
    }
    // The link has to be tested before activeOnDevice, which may still be true from an earlier
    // choice. With both set, the card must show the link and not transcoding.
    const usesLink = downloadedMediaPlayback === "externalPlayerLink"
    return (
        <SettingsCard title="Downloaded Media" description="Choose how to play anime files stored on your device.">
            <PlaybackChoiceGroup
                label="Downloaded Media"
                value={usesLink ? "externalPlayerLink" : activeOnDevice ? "mediastream" : "default"}
                options={[DESKTOP_PLAYER, pagePlayer, EXTERNAL_LINK]}
                onValueChange={choose}
            />
        </SettingsCard>
    )
}

function StreamingCard() {
    const { torrentStreamingPlayback, setTorrentStreamingPlayback } = useDevicePlaybackSettings()
    return (
        <SettingsCard
            title="Torrent & Debrid Streaming"
            description="Choose how to play streamed content from torrents and debrid services."
        >
            <PlaybackChoiceGroup
                label="Torrent & Debrid Streaming"
                columns="two"
                value={torrentStreamingPlayback}
                options={[DESKTOP_PLAYER, EXTERNAL_LINK]}
                onValueChange={(value) => {
                    // The cast holds because the two options offered here have the values
                    // "default" and "externalPlayerLink". The compiler won't notice if an option
                    // with another value is added.
                    setTorrentStreamingPlayback(value as MediaPlayback)
                    tellOfUpdate()
                }}
            />
        </SettingsCard>
    )
}
