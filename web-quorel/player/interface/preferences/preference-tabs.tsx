import { pathUtils } from "@/core/browser/file-paths"
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/navigation/tabs"
import { KeybindingsEditor } from "../../controls/preferences/keybindings-editor"
import { PreferenceButtons } from "../../controls/preferences/preference-buttons"
import { validateSkipPatterns } from "../../logic/chapter-labels"
import type { PlayerKeyAction } from "../../logic/player-keys"
import { GeneralPreferences } from "./general-preferences"
import { TrackPreferences } from "./track-preferences"
import { TranslationForm } from "./translation-form"
import { usePreferenceEdits } from "./use-preference-edits"

const KEYBINDING_COLUMNS: PlayerKeyAction[][] = [
    ["seekForwardFine", "seekBackwardFine", "seekForward", "seekBackward", "increaseSpeed", "decreaseSpeed"],
    [
        "nextChapter",
        "previousChapter",
        "nextEpisode",
        "previousEpisode",
        "cycleSubtitles",
        "fullscreen",
        "pictureInPicture",
        "takeScreenshot",
    ],
    ["volumeUp", "volumeDown", "mute", "cycleAudio", "openInSight", "statsForNerds"],
]

interface PreferenceTabsProps {
    tab: string
    onTabChange: (tab: string) => void
    isWebPlayer: boolean
    onClose: () => void
}

export function PreferenceTabs({ tab, onTabChange, isWebPlayer, onClose }: PreferenceTabsProps) {
    const { preferences, edit, reset, save } = usePreferenceEdits()
    const { keybindings, skipPatterns, screenshotDir } = preferences
    const skipPatternsError = validateSkipPatterns(skipPatterns)
    const isFolderValid = screenshotDir === "" || pathUtils.isAbsolute(screenshotDir)
    const buttons = {
        onReset: reset,
        onCancel: onClose,
        onSave: () => {
            save()
            onClose()
        },
        canSave: !skipPatternsError,
    }

    return (
        <Tabs value={tab} onValueChange={onTabChange} contentClass="pt-6">
            <TabsList>
                <TabsTrigger value="keybinds">Keyboard Shortcuts</TabsTrigger>
                <TabsTrigger value="subtitles">Subtitles & Audio</TabsTrigger>
                <TabsTrigger value="general">General</TabsTrigger>
                <TabsTrigger value="translation">Translation</TabsTrigger>
            </TabsList>
            <TabsContent value="keybinds">
                <p className="text-muted text-sm lg:hidden">A wider window shows the keyboard shortcuts.</p>
                <div className="hidden lg:block">
                    <KeybindingsEditor
                        columns={KEYBINDING_COLUMNS}
                        keybindings={keybindings}
                        onKeybindingsChange={(changed) => edit({ keybindings: changed })}
                    />
                    <PreferenceButtons {...buttons} />
                </div>
            </TabsContent>
            <TabsContent value="subtitles">
                <TrackPreferences preferences={preferences} onEdit={edit} isWebPlayer={isWebPlayer} />
                <PreferenceButtons {...buttons} />
            </TabsContent>
            <TabsContent value="general">
                <GeneralPreferences
                    skipPatterns={skipPatterns}
                    skipPatternsError={skipPatternsError}
                    screenshotDir={screenshotDir}
                    screenshotDirError={isFolderValid ? undefined : "Must be an absolute path"}
                    onEdit={edit}
                />
                <PreferenceButtons {...buttons} canSave={buttons.canSave && isFolderValid} />
            </TabsContent>
            <TabsContent value="translation">
                <TranslationForm onCancel={onClose} />
            </TabsContent>
        </Tabs>
    )
}
