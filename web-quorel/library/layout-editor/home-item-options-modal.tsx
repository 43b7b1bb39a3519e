import { useState } from "react"
import type { HomeItem, HomeItemOptions } from "@/core/records/home-item"
import { Button } from "@/ui/feedback/button"
import { LockableFieldset } from "@/ui/form/lockable-fieldset"
import { Modal } from "@/ui/overlays/modal"
import { HOME_ITEM_DEFINITIONS } from "../home/home-item-definitions"
import { dropOutdatedOptions, type KnownHomeItem } from "../home/home-layout"
import { HomeItemOptionInput } from "./home-item-option-input"

interface HomeItemOptionsModalProps {
    item: KnownHomeItem
    isOpen: boolean
    onClose: () => void
    onSave: (id: HomeItem["id"], options: HomeItemOptions) => void
    isUpdating: boolean
}

export function HomeItemOptionsModal({ isOpen, ...form }: HomeItemOptionsModalProps) {
    return (
        <Modal
            open={isOpen}
            onOpenChange={form.onClose}
            title={`Configure ${HOME_ITEM_DEFINITIONS[form.item.type].name}`}
            description="Customize the settings for this home item."
        >
            <HomeItemOptionsForm {...form} />
        </Modal>
    )
}

/** A separate component, so that its state resets whenever the dialog opens. */
function HomeItemOptionsForm({ item, onClose, onSave, isUpdating }: Omit<HomeItemOptionsModalProps, "isOpen">) {
    const [values, setValues] = useState<HomeItemOptions>(() => dropOutdatedOptions(item)?.options ?? {})
    return (
        <form
            onSubmit={(event) => {
                event.preventDefault()
                onSave(item.id, values)
            }}
        >
            <LockableFieldset isLocked={isUpdating} className="space-y-5">
                {HOME_ITEM_DEFINITIONS[item.type].options?.map((option) => (
                    <HomeItemOptionInput
                        key={option.name}
                        option={option}
                        value={values[option.name]}
                        onChange={(value) => setValues((current) => ({ ...current, [option.name]: value }))}
                    />
                ))}
                <div className="flex justify-end gap-2">
                    <Button intent="gray-basic" disabled={isUpdating} onClick={onClose}>
                        Cancel
                    </Button>
                    <Button type="submit" loading={isUpdating}>
                        Save
                    </Button>
                </div>
            </LockableFieldset>
        </form>
    )
}
