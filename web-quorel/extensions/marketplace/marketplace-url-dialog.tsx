import { useSetAtom } from "jotai"
import { type FormEvent, useRef, useState } from "react"
import { useFetchMarketplaceExtensions } from "@/core/api/extension-management"
import { toast } from "@/core/browser/toast"
import { Button } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { Modal } from "@/ui/overlays/modal"
import { marketplaceUrlAtom } from "./marketplace-url"

interface MarketplaceUrlDialogProps {
    initialUrl: string
    onClose: () => void
}

/** Lets the user change the repository whose extensions the marketplace shows. */
export function MarketplaceUrlDialog({ initialUrl, onClose }: MarketplaceUrlDialogProps) {
    const setMarketplaceUrl = useSetAtom(marketplaceUrlAtom)
    const fetchMarketplace = useFetchMarketplaceExtensions()
    const [url, setUrl] = useState(initialUrl)
    const [error, setError] = useState("")
    const [isBusy, setBusy] = useState(false)
    const form = useRef<HTMLFormElement>(null)

    function validate(text: string): boolean {
        const isValid = URL.canParse(text)
        setError(isValid ? "" : "Please enter a valid URL")
        return isValid
    }

    async function apply(chosen: string, texts: { success: string; failure: string }): Promise<void> {
        setBusy(true)
        setMarketplaceUrl(chosen)
        try {
            await fetchMarketplace(chosen)
            toast.success(texts.success)
            // If the user has canceled, `onClose` could close a dialog that was opened since.
            if (form.current) onClose()
        } catch {
            toast.error(texts.failure)
        }
        setBusy(false)
    }

    function save(event: FormEvent): void {
        event.preventDefault()
        if (!validate(url)) return
        void apply(url.trim(), {
            success: "Marketplace URL updated",
            failure: "Failed to fetch extensions from the provided URL",
        })
    }

    return (
        <Modal open onOpenChange={onClose} title="Repository URL">
            <form ref={form} onSubmit={save} className="space-y-4">
                <p className="text-muted text-sm">Enter the URL of the repository JSON file.</p>
                <TextInput
                    label="Marketplace URL"
                    placeholder="Enter marketplace URL"
                    value={url}
                    error={error || undefined}
                    onValueChange={(text) => {
                        setUrl(text)
                        if (text) validate(text)
                    }}
                />
                <div className="flex flex-wrap justify-end gap-2">
                    <Button
                        intent="gray-subtle"
                        loading={isBusy}
                        className="mr-auto"
                        onClick={() =>
                            apply("", {
                                success: "Reset to default marketplace URL",
                                failure: "Failed to fetch extensions from the default URL",
                            })
                        }
                    >
                        Apply Default
                    </Button>
                    <Button intent="gray-basic" onClick={onClose}>
                        Cancel
                    </Button>
                    <Button type="submit" intent="white" loading={isBusy} disabled={!url || !!error}>
                        Save
                    </Button>
                </div>
            </form>
        </Modal>
    )
}
