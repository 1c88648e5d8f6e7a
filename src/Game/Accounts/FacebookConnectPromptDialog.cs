namespace Studio.Game;

/// <summary>Invites the player to where friends are found, and thanks for coming.</summary>
public sealed class FacebookConnectPromptDialog : BaseDialog<DialogParams>
{
    private const string LastPromptCounter = "last_fb_prompt_games_played";
    private const int MatchesBetween = 9;
    private const int Reward = 20;

    public TextLabel RewardLabel = null!;

    /// <summary>The player can be asked to find friends: there is somebody to meet, and the last question was some matches ago.</summary>
    public static bool ShouldShow =>
        MeetingPlace.IsOpen
        && GameState.Player.GetExperimentVariant(ExperimentNames.FacebookConnectPrompt, 0) != 0
        && GamesPlayed > 1
        && (LastPrompt < 1 || GamesPlayed > LastPrompt + MatchesBetween);

    private static int GamesPlayed => GameState.Player.PlayerStats?.GamesPlayed ?? 0;

    private static int LastPrompt => GameState.Player.GetCounterValue(LastPromptCounter);

    /// <summary>Ends when the dialog has closed; true when the player has connected.</summary>
    public static Task<bool> Display() => new DialogParams(nameof(FacebookConnectPromptDialog)).Open();

    protected override void Show()
    {
        RewardLabel.Text = $"+{Reward}";
        SetCounterCommand.Create(LastPromptCounter, GamesPlayed).Enqueue().WrapErrors();
    }

    private async Task OnOkClicked()
    {
        if (await MeetingPlace.Connect())
        {
            Parameters.Result = true;
            var grant = Grant.OfResource(KnownETs.Gems, Reward);
            await RewardGrantsCommand.Create([grant], GrantContextType.FacebookConnect).Enqueue();
            await SingleRewardCelebrationDialog.Display(grant, "", isSystemDialog: false);
        }

        Close();
    }
}
