namespace Studio.Game;

/// <summary>Explains the race to players who see it for the first time.</summary>
public sealed class RaceModeTutorialDialog : BaseDialog<DialogParams>
{
    private const string SeenFlag = "RaceModeTutorialDialog_Seen";

    public static bool HasSeen => GameState.Player.GetFlag(SeenFlag, 0) > 0;

    public static Task<bool> Display() => new DialogParams(nameof(RaceModeTutorialDialog)) { Result = true }.Open();

    protected override void Show() => SetFlagCommand.Create(SeenFlag, 1).Enqueue().WrapErrors();
}
