namespace Studio.Game;

/// <summary>Suggests connecting with the friends network, and rewards players who do.</summary>
public sealed class FacebookConnectPromptDialog : BaseDialog<DialogParams>
{
    private const string LastPromptCounter = "last_fb_prompt_games_played";
    private const int MatchesBetween = 9;
    private const int Reward = 20;

    public TextLabel RewardLabel = null!;

    /// <summary>True if the player isn't connected yet and the last prompt was enough matches ago.</summary>
    public static bool ShouldShow =>
        MeetingPlace.IsOpen
        && GameState.Player.GetExperimentVariant(ExperimentNames.FacebookConnectPrompt, 0) != 0
        && GamesPlayed > 1
        && (LastPrompt < 1 || GamesPlayed > LastPrompt + MatchesBetween);

    private static int GamesPlayed => GameState.Player.PlayerStats?.GamesPlayed ?? 0;

    private static int LastPrompt => GameState.Player.GetCounterValue(LastPromptCounter);

    /// <summary>Completes when the player closes the dialog. Returns true if the player has connected.</summary>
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
