/*
 * Fills a shop cell with the icon and amount of the sign-up reward in the player's tuning; a click
 * runs the sign-up flow and then redraws the shop dialog.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Offers a reward for signing up with an external partner that pays players.</summary>
public sealed class ShopFreecashView : ShopItemViewBase
{
    public Picture RewardIcon = null!;
    public TextLabel RewardLabel = null!;

    public override void Render(ShopViewItem item)
    {
        // The base Render isn't called, so IAPEntityTemplate stays null and no price or badges are
        // drawn.
        ViewItem = item;
        if (GameState.Player.Tuning.FreecashSignUpShopReward is { } reward)
        {
            RewardIcon.SafeSetIcon(reward.GrantSubjectId).WrapErrors();
            RewardLabel.Text = "x" + StringUtils.FormatNumber(reward.GrantAmount);
        }
    }

    public async Task OnSignUpClicked()
    {
        await GameState.Player.FreecashSignUpFlow("shop");
        this.Live()?.ViewItem.ContainingDialog.Live()?.ReRenderView();
    }
}
