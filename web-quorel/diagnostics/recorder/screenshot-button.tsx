/*
 * Adds an image file to the recording together with a caption. The button opens a hidden file
 * input, the chosen file is read into a string, and that string in `picture` both opens the dialog
 * and serves as its preview. Submitting the form and dismissing the dialog end in the same
 * function, which hands the picture to `onAttach` and clears it, so dismissing attaches the
 * picture too, without a caption.
 */
import { ImagePlus } from "lucide-react"
import { type ChangeEvent, type FormEvent, useRef, useState } from "react"
import { toast } from "@/core/browser/toast"
import { Button } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { cn } from "@/ui/foundation/class-names"
import { Modal } from "@/ui/overlays/modal"
import { canDraw, readScreenshot } from "./read-screenshot"
import { RECORDER_UI_CLASS } from "./recorded-logs"

interface ScreenshotButtonProps {
    /**
     * `data` is the string that the preview uses as its image source. `caption` is empty if the
     * user dismissed the dialog or typed nothing.
     */
    onAttach: (data: string, caption: string) => void
}

/** Lets the user attach an image file with a caption. */
export function ScreenshotButton({ onAttach }: ScreenshotButtonProps) {
    const picker = useRef<HTMLInputElement>(null)
    const [picture, setPicture] = useState<string>()
    const [caption, setCaption] = useState("")

    function choose(): void {
        if (canDraw()) picker.current?.click()
        else toast.error("Unable to capture screenshot")
    }

    async function read({ target }: ChangeEvent<HTMLInputElement>): Promise<void> {
        const file = target.files?.[0]
        // Resetting the input lets the user choose the same file again, which would otherwise fire
        // no change event. The file must be taken out first, because the reset also empties the
        // file list.
        target.value = ""
        if (!file) return
        setCaption("")
        // A failed read gives undefined, which keeps the dialog closed.
        setPicture(await readScreenshot(file).catch(() => undefined))
    }

    function attach(withCaption: string): void {
        if (picture) onAttach(picture, withCaption)
        // The dialog is open only while there is a picture, so this closes it.
        setPicture(undefined)
    }

    function submit(event: FormEvent): void {
        // Without this, the browser would submit the form itself and load the page anew.
        event.preventDefault()
        attach(caption)
    }

    return (
        <>
            <Button intent="gray-subtle" size="sm" leftIcon={<ImagePlus />} onClick={choose}>
                Attach screenshot
            </Button>
            <input ref={picker} type="file" accept="image/*" aria-label="Screenshot" hidden onChange={read} />
            <Modal
                open={picture !== undefined}
                onOpenChange={() => attach("")}
                title="Attach screenshot"
                overlayClass={cn(RECORDER_UI_CLASS, "z-recorder-dialog")}
            >
                <form onSubmit={submit} className="space-y-4">
                    {picture && <img src={picture} alt="" className="max-h-60 w-full rounded-lg object-contain" />}
                    <TextInput
                        label="Add a caption for this screenshot (optional):"
                        value={caption}
                        onValueChange={setCaption}
                    />
                    <Button type="submit" intent="white" className="w-full">
                        Attach
                    </Button>
                </form>
            </Modal>
        </>
    )
}
