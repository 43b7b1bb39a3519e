/*
 * Shows the player's subtitle menu and keeps its selection in step with the manager that controls
 * the tracks. The subtitle manager takes precedence; the captions manager is used only without it.
 * useSubtitleTracks copies the manager's tracks and selection into component state and listens for
 * later changes, while a choice in the menu goes the other way, to the manager and then to
 * onPreferenceChange. A button inside the menu leads to the matching style settings.
 */
import { useAtomValue } from "jotai"
import { Captions, Info, Paintbrush } from "lucide-react"
import { useEffect, useState } from "react"
import { videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { Tooltip } from "@/ui/overlays/tooltip"
import type { CaptionTrackListItem, SubtitleTrackListItem } from "../../logic/subtitle-track-list"
import { mediaCaptionsManagerAtom, subtitleManagerAtom } from "../../state/player-managers"
import type { PlayerControlIcon } from "../buttons/control-button"
import { ChoiceMenu } from "./choice-menu"
import { CAPTION_STYLES } from "./settings/caption-styles-section"
import { SUBTITLE_STYLES } from "./settings/subtitle-style-menu"
import { toCaptionTrackOption, toSubtitleManagerTrackOption } from "./track-options"
import { useOpenSettingsSection } from "./use-open-settings-section"

const ICONS: PlayerControlIcon[] = [["default", Captions]]
/**
 * The menu needs a number for "no track", while the state holds null. The value -1 is translated
 * in both directions: null becomes -1 for the menu, and -1 from a track event becomes null.
 */
const OFF = { label: "Off", value: -1 }

export interface VideoCoreSubtitleMenuProps {
    /** True if the player is part of a page. */
    inline: boolean
    /** Called with null if the user turns subtitles off. */
    onPreferenceChange?: (track: { language?: string | null; label?: string | null } | null) => void
}

/** Menu for selecting a subtitle track or turning subtitles off. */
export function VideoCoreSubtitleMenu({ inline, onPreferenceChange }: VideoCoreSubtitleMenuProps) {
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const subtitleManager = useAtomValue(subtitleManagerAtom)
    const captionsManager = useAtomValue(mediaCaptionsManagerAtom)
    const { subtitles, captions, selected, setSelected } = useSubtitleTracks()
    // Has to follow the same choice of manager as options and choose, because a chosen number is
    // looked up in this list.
    const tracks: (SubtitleTrackListItem | CaptionTrackListItem)[] = subtitleManager ? subtitles : captions
    // Stays below the hooks, which must run in the same order on every render. Without tracks
    // there is no menu at all, not even the "Off" option.
    if (isMiniPlayer || tracks.length === 0) return null

    const options = subtitleManager ? subtitles.map(toSubtitleManagerTrackOption) : captions.map(toCaptionTrackOption)
    const choose = (number: number) => {
        const manager = subtitleManager ?? captionsManager
        if (number === OFF.value) {
            manager?.setNoTrack()
            setSelected(null)
            onPreferenceChange?.(null)
            return
        }
        void manager?.selectTrack(number)
        // With a subtitle manager, the selection is left to its track change event. For captions
        // it is set here at once.
        if (!subtitleManager) setSelected(number)
        // The preference is reported as language and label, not as the number. If the number is no
        // longer in the list, nothing is reported.
        const track = tracks.find((each) => each.number === number)
        if (track) onPreferenceChange?.({ language: track.language, label: track.label })
    }

    return (
        <ChoiceMenu
            name="subtitle"
            title="Subtitles"
            icons={ICONS}
            options={[OFF, ...options]}
            value={selected ?? OFF.value}
            onValueChange={choose}
        >
            {subtitleManager && !inline && (
                <Tooltip trigger={<Info className="ml-2 inline size-4" />} className="z-[150]">
                    You can add subtitles by dragging and dropping files onto the player.
                </Tooltip>
            )}
            <SubtitleStylesButton />
        </ChoiceMenu>
    )
}

export function SubtitleStylesButton() {
    const openSection = useOpenSettingsSection()
    // The captions manager alone decides the section. If there is none, the button opens the
    // subtitle styles, even while no subtitle manager exists either.
    const section = useAtomValue(mediaCaptionsManagerAtom) ? CAPTION_STYLES : SUBTITLE_STYLES
    return (
        <NamedIconButton
            label={section}
            icon={<Paintbrush />}
            intent="gray-link"
            size="xs"
            className="absolute right-0 top-0"
            onClick={() => openSection(section)}
        />
    )
}

function useSubtitleTracks() {
    const subtitleManager = useAtomValue(subtitleManagerAtom)
    const captionsManager = useAtomValue(mediaCaptionsManagerAtom)
    const [subtitles, setSubtitles] = useState<SubtitleTrackListItem[]>([])
    const [captions, setCaptions] = useState<CaptionTrackListItem[]>([])
    const [selected, setSelected] = useState<number | null>(null)

    // Reads the current state before registering the listeners, so tracks that were loaded before
    // this component appeared are shown too. The effect runs again when either manager is
    // replaced, which registers the listeners on the new one.
    useEffect(() => {
        // Track number 0 is a valid selection and stays 0; only -1 turns into null. For the same
        // reason the menu falls back with ?? and not with ||.
        const follow = (number: number) => setSelected(number === OFF.value ? null : number)
        if (subtitleManager) {
            setSelected(subtitleManager.getSelectedTrackNumberOrNull())
            setSubtitles(subtitleManager.getTracks())
            subtitleManager.setTrackChangedEventListener(follow)
            subtitleManager.setTracksLoadedEventListener(setSubtitles)
        } else if (captionsManager) {
            setSelected(captionsManager.getSelectedTrackIndexOrNull())
            setCaptions(captionsManager.getTracks())
            captionsManager.setTrackChangedEventListener(follow)
            captionsManager.setTracksLoadedEventListener(setCaptions)
        }
    }, [subtitleManager, captionsManager])

    return { subtitles, captions, selected, setSelected }
}
