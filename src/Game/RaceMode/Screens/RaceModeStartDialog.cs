namespace Studio.Game;

/// <summary>Offers a round, with its goal and prize. After a lost round, it also shows who was faster.</summary>
public sealed class RaceModeStartDialog : BaseDialog<DialogParams>
{
    /// <summary>"start" or "lost".</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>One state per tier, starting at "0".</summary>
    public StateSwitch StateSwitchTier = null!;

    public TextLabel TimerLabel = null!;
    public TextLabel BodyLabel = null!;
    public List<TextLabel> RewardAmtLabel = [];

    /// <summary>The winner of the last round, if there was one.</summary>
    public PlayerProfileWidget Winner = null!;

    /// <summary>Completes with true if the player has started a round.</summary>
    public static Task<bool> Display() => new DialogParams(nameof(RaceModeStartDialog)).Open();

    protected override void Show()
    {
        var state = RaceModeManager.GetState();
        var round = state.GetRoundState();
        var tier = state.GetTier();
        StateSwitch.State = round == RaceModeState.RoundState.NotStarted ? "start" : "lost";
        StateSwitchTier.State = StringUtils.FormatNumber(state.TierIndex);
        RewardAmtLabel.ForEach(label => label.Text = RaceModeDialog.Format(tier.Rewards));
        BodyLabel.Text = Loc.alize("race_mode_dialog_body", "amt", StringUtils.FormatNumber(tier.Goal));
        TimerLabel.Text = StringUtils.FormatTime(TimeSpan.FromSeconds(RaceModeManager.GetConfig()!.RoundDuration), 2);
        RaceModeDialog.ShowWinner(Winner, state);
    }

    private async Task OnJoinClicked()
    {
        Parameters.Result = await ServiceLocator.RaceMode.StartNewRace();
        Close();
    }

    private Task OnRewardClicked() => RaceModeRewardDialog.Display();
}
