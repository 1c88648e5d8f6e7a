using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>Raised when the player used the power-up for an extra letter.</summary>
public sealed partial class ExtraLetterPowerUpViewEvent : IViewEvent
{
    public static ViewEventTypeOneofCase Case => ViewEventTypeOneofCase.ExtraLetterPowerUp;

    public static void Raise() => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { ExtraLetterPowerUp = new() });
}
