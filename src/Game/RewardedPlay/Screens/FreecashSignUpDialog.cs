/*
 * Shows the reward for a partner sign-up and starts that sign-up on a click. Callers open it
 * through Display, or through TryDisplayAtMatchStart, which checks the feature first. The source
 * they pass travels in the parameters to the sign-up flow.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Offers a reward for signing up with an external partner that pays players.</summary>
public sealed class FreecashSignUpDialog : BaseDialog<FreecashSignUpDialogParams>
{
    public Picture RewardIcon = null!;
    public TextLabel RewardText = null!;

    public static Task Display(string source) => new FreecashSignUpDialogParams { Source = source }.Open();

    /// <summary>Shows the offer before a match, if the feature is unlocked.</summary>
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
        // With no reward configured, or no template for its subject, the icon and text stay
        // untouched; the view has been counted by then either way.
        if (GameState.Player.Tuning.FreecashSignUpDialogReward is { } reward && ET.Get(reward.GrantSubjectId) is { } subject)
        {
            RewardIcon.SafeSetIcon(reward.GrantSubjectId).WrapErrors();
            RewardText.Text = Loc.alize("freecash_reward_dialog", "amt", StringUtils.FormatNumber(reward.GrantAmount), "name", Loc.GetFriendlyName(subject, reward.GrantAmount));
        }
    }

    private async Task OnSignUpClicked()
    {
        // The dialog stays open until the flow ends, and doesn't close here if the flow throws.
        await GameState.Player.FreecashSignUpFlow(Parameters.Source);
        Close();
    }
}
