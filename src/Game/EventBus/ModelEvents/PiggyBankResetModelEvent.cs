using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>The piggy bank starts anew.</summary>
public sealed partial class PiggyBankResetModelEvent : IModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.PiggyBankReset;

    public static void Raise(Player player) =>
        player.RaiseEvent(new ModelEvent { PiggyBankReset = new() });
}
