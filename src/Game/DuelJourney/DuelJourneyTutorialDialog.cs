namespace Studio.Game;

/// <summary>Tells how the journey of duels works.</summary>
public sealed class DuelJourneyTutorialDialog : BaseDialog
{
    public static Task Display() => new DialogParams(nameof(DuelJourneyTutorialDialog)).Open();
}
