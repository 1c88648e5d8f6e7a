namespace Studio.Game;

/// <summary>Explains how the duel journey works.</summary>
public sealed class DuelJourneyTutorialDialog : BaseDialog
{
    public static Task Display() => new DialogParams(nameof(DuelJourneyTutorialDialog)).Open();
}
