using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when something was added to the piggy bank.</summary>
public sealed partial class PiggyBankFilledModelEvent : IModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.PiggyBankFilled;

    public static void Raise(Player player) =>
        player.RaiseEvent(new ModelEvent { PiggyBankFilled = new() });
}
