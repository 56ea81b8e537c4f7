import './SeloBot.css'

/** Beside the name of who is no person. */
export const SeloBot = () => <span className="selo-bot">BOT</span>
