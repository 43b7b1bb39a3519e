/*
 * Lets the user edit two style sheets, one per screen size, and copy the saved ones to this
 * client. The two fields are tied to the surrounding settings form by name, whereas the button
 * works on what the server status reports. Both sheets are handed over together, so one click
 * settles a difference in either.
 */
import { useCustomCSS } from "@/core/state/custom-css"
import { useServerStatus } from "@/core/state/server-status"
import { CodeField } from "@/ui/code/code-editor"
import { Button } from "@/ui/feedback/button"
import { isBeingSaved, useSettingsEdits } from "../frame/settings-edits"

export function CustomCssPanel() {
    const [edits] = useSettingsEdits()
    const saved = useSavedCustomCSS()
    const { customCSS: applied, setCustomCSS } = useCustomCSS()
    // Compares the saved sheets with the applied ones. Text typed into the fields but not yet
    // saved plays no part, so typing alone does not bring up the button.
    const isOutdated = saved.customCSS !== applied.customCSS || saved.mobileCustomCSS !== applied.mobileCustomCSS
    return (
        <>
            {/* Hide the button while saving, because saving already applies the style sheets on this device. */}
            {isOutdated && !isBeingSaved(edits) && (
                <Button intent="white" onClick={() => setCustomCSS(saved)}>
                    Apply to this client
                </Button>
            )}
            <p className="text-muted text-sm">
                The custom CSS will be saved on the server and needs to be applied manually to each client.
                <br />
                In case of an error rendering the UI unusable, you can always remove it from the local storage using the
                devtools.
            </p>
            <div className="grid gap-6 md:grid-cols-2">
                <CodeField
                    language="css"
                    name="customCSS"
                    label="Custom CSS"
                    placeholder="Custom CSS"
                    help="Applied above 1024px screen size."
                    className="h-[500px]"
                />
                <CodeField
                    language="css"
                    name="mobileCustomCSS"
                    label="Mobile custom CSS"
                    placeholder="Custom CSS"
                    help="Applied below 1024px screen size."
                    className="h-[500px]"
                />
            </div>
        </>
    )
}

function useSavedCustomCSS() {
    // The empty object keeps the destructuring from throwing when there is no status or it has no
    // theme settings.
    const { customCSS, mobileCustomCSS } = useServerStatus()?.themeSettings ?? {}
    return { customCSS: readText(customCSS), mobileCustomCSS: readText(mobileCustomCSS) }
}

/**
 * A missing or null sheet becomes an empty string, so that it equals an empty applied sheet in the
 * strict comparison above.
 */
const readText = (stored: unknown) => (typeof stored === "string" ? stored : "")
