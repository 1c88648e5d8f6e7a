namespace Studio.Game;

/// <summary>Explains the ranking challenge on the player's first visit.</summary>
public sealed class RankingChallengeIntroDialog : BaseDialog<RankingChallengeIntroDialogParams>
{
    /// <summary>Set once the player has seen it.</summary>
    public const string SeenFlag = nameof(RankingChallengeIntroDialog);

    public Chip Timer = null!;

    public static bool ShouldAutoShow => RankingChallengeManager.IsActive && GameState.Player.GetFlag(SeenFlag, 0) == 0;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display() => new RankingChallengeIntroDialogParams().Open();

    protected override void Show()
    {
        SetFlagCommand.Create(SeenFlag, 1).Enqueue().WrapErrors();
        if (RankingChallengeManager.Today is { } today)
        {
            Countdown.Begin(Timer.Label, today.EndsOn, key: "ranking_challenge_intro_left");
        }
    }
}
