/*
 * Queues an empty message: its case alone tells listeners that the reset happened, once the
 * command batch has run.
 */
using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when the piggy bank was reset.</summary>
public sealed partial class PiggyBankResetModelEvent : IModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.PiggyBankReset;

    public static void Raise(Player player) =>
        player.RaiseEvent(new ModelEvent { PiggyBankReset = new() });
}
