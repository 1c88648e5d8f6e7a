namespace Studio.Game;

/// <summary>Invites the player to where friends are found, and thanks for coming.</summary>
public sealed class FacebookConnectPromptDialog : BaseDialog<FacebookConnectPromptDialogParams>
{
    /// <summary>Whoever plans prompts reads by it how many matches ago the last one was.</summary>
    public const string LastPromptCounter = "last_fb_prompt_games_played";

    private const int Reward = 20;

    public TextLabel RewardLabel = null!;

    /// <summary>Ends when the dialog has closed; true when the player has connected.</summary>
    public static Task<bool> Display() => new FacebookConnectPromptDialogParams().Open();

    protected override void Show()
    {
        RewardLabel.Text = $"+{Reward}";
        SetCounterCommand.Create(LastPromptCounter, GameState.Player.PlayerStats?.GamesPlayed ?? 0).Enqueue().WrapErrors();
    }

    private async Task OnOkClicked()
    {
        if (await MeetingPlace.Connect())
        {
            Parameters.Result = true;
            var grant = Grant.OfResource(KnownETs.Coins, Reward);
            await RewardGrantsCommand.Create([grant], GrantContextType.FacebookConnect).Enqueue();
            await SingleRewardCelebrationDialog.Display(grant, "", isSystemDialog: false);
        }

        Close();
    }
}
