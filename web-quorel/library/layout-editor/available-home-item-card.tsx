import { Plus } from "lucide-react"
import type { HomeItemType } from "@/core/records/home-item"
import { Button } from "@/ui/feedback/button"
import { HOME_ITEM_DEFINITIONS } from "../home/home-item-definitions"
import { HomeItemDescription } from "./home-item-description"

interface AvailableHomeItemCardProps {
    type: HomeItemType
    onAdd: (type: HomeItemType) => void
    isUpdating: boolean
}

export function AvailableHomeItemCard({ type, onAdd, isUpdating }: AvailableHomeItemCardProps) {
    const { name } = HOME_ITEM_DEFINITIONS[type]
    return (
        <li className="flex items-center gap-3 py-2">
            <HomeItemDescription type={type} title={name} />
            <Button
                aria-label={`Add ${name}`}
                intent="gray-subtle"
                size="sm"
                leftIcon={<Plus />}
                disabled={isUpdating}
                onClick={() => onAdd(type)}
            >
                Add
            </Button>
        </li>
    )
}
