/*
 * Connects one set of preference edits to the tabs of the dialog. The shortcut, track and general
 * tabs read the same `preferences` and write through the same `edit`, so switching tabs keeps
 * changes and each save button calls the same `save`. Input is validated here during rendering,
 * and the results go down as error texts and as the state of the save buttons. The translation tab
 * is outside this flow.
 */
import type { ReactNode } from "react"
import { pathUtils } from "@/core/browser/file-paths"
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/navigation/tabs"
import { validateSkipPatterns } from "../../logic/chapter-labels"
import type { PlayerKeyAction } from "../../logic/player-keys"
import { GeneralPreferences } from "./general-preferences"
import { KeybindingsEditor } from "./keybindings-editor"
import { PreferenceButtons } from "./preference-buttons"
import { TrackPreferences } from "./track-preferences"
import type { PreferenceEdits } from "./use-preference-edits"

interface PreferenceTabsProps {
    /**
     * The parent owns the selected tab. Its value is "keybinds", "subtitles", "general" or, if
     * there is translation content, "translation".
     */
    tab: string
    onTabChange: (tab: string) => void
    edits: PreferenceEdits
    keybindingColumns: PlayerKeyAction[][]
    /** Fields that only this player has, shown below the language settings. */
    trackFields?: ReactNode
    /** Content of the translation tab. Undefined if the player can't translate subtitles. */
    translation?: ReactNode
    /**
     * Called directly by the cancel button, and handed to `save` by the save button.
     */
    onClose: () => void
}

export function PreferenceTabs({
    tab,
    onTabChange,
    edits,
    keybindingColumns,
    trackFields,
    translation,
    onClose,
}: PreferenceTabsProps) {
    const { preferences, edit, reset, save, isSaving } = edits
    const { keybindings, skipPatterns, screenshotDir } = preferences
    // A pattern error disables saving on all tabs that use these edits, since they are saved
    // together.
    const skipPatternsError = validateSkipPatterns(skipPatterns)
    // An empty folder is allowed and means that none is set. A relative one such as "shots" shows
    // an error on the general tab and disables the save button there.
    const isFolderValid = screenshotDir === "" || pathUtils.isAbsolute(screenshotDir)
    const buttons = {
        onReset: reset,
        onCancel: onClose,
        // `save` gets `onClose` as an argument instead of it being called here, so closing is left
        // to `save` and doesn't happen at the click.
        onSave: () => save(onClose),
        isSaving,
        canSave: !skipPatternsError,
    }

    // The translation trigger and its content depend on the same condition and must keep doing so,
    // or a tab would open onto nothing. That content gets no `PreferenceButtons`, so it has to
    // bring its own, as `TranslationForm` does. In narrow windows, the shortcut editor is only
    // hidden by CSS, together with its buttons.
    return (
        <Tabs value={tab} onValueChange={onTabChange} contentClass="pt-6">
            <TabsList>
                <TabsTrigger value="keybinds">Keyboard Shortcuts</TabsTrigger>
                <TabsTrigger value="subtitles">Subtitles & Audio</TabsTrigger>
                <TabsTrigger value="general">General</TabsTrigger>
                {translation && <TabsTrigger value="translation">Translation</TabsTrigger>}
            </TabsList>
            <TabsContent value="keybinds">
                <p className="text-muted text-sm lg:hidden">A wider window shows the keyboard shortcuts.</p>
                <div className="hidden lg:block">
                    <KeybindingsEditor
                        columns={keybindingColumns}
                        keybindings={keybindings}
                        onKeybindingsChange={(changed) => edit({ keybindings: changed })}
                    />
                    <PreferenceButtons {...buttons} />
                </div>
            </TabsContent>
            <TabsContent value="subtitles">
                <TrackPreferences preferences={preferences} onEdit={edit}>
                    {trackFields}
                </TrackPreferences>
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
            {translation && <TabsContent value="translation">{translation}</TabsContent>}
        </Tabs>
    )
}
