using Studio.Engine;

namespace Studio.Game;

/// <summary>Invites the player to sign up with the outside partner that pays players out, for a reward.</summary>
public sealed class FreecashSignUpDialog : BaseDialog<FreecashSignUpDialogParams>
{
    public Picture RewardIcon = null!;
    public TextLabel RewardText = null!;

    public static Task Display(string source) => new FreecashSignUpDialogParams { Source = source }.Open();

    /// <summary>Invites before a match, while there is such a partner.</summary>
    public static async Task<bool> TryDisplayAtMatchStart()
    {
        bool isOpen = Feature.IsUnlocked(KnownETs.FeatureFreecash);
        if (isOpen)
        {
            await Display("match");
        }

        return isOpen;
    }

    protected override void Show()
    {
        Stats.Count(StatsAction.freecash_view_popup, (StatsProp.type, "cash"));
        if (GameState.Player.Tuning.FreecashSignUpDialogReward is { } reward && ET.Get(reward.GrantSubjectId) is { } subject)
        {
            RewardIcon.SafeSetIcon(reward.GrantSubjectId).WrapErrors();
            RewardText.Text = Loc.alize("freecash_reward_dialog", "amt", StringUtils.FormatNumber(reward.GrantAmount), "name", Loc.GetFriendlyName(subject, reward.GrantAmount));
        }
    }

    private async Task OnSignUpClicked()
    {
        await GameState.Player.FreecashSignUpFlow(Parameters.Source);
        Close();
    }
}
