import { QuorelCastReceiver } from "./quorel-cast-receiver"

addEventListener("load", () => new QuorelCastReceiver())
