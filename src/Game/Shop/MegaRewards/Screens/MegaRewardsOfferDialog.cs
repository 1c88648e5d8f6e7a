/*
 * Presents the first of the loaded offers and counts its display, dismissal and click. Show
 * records the display, asks the manager for the next offers and fills in the texts at once, while
 * ShowPicture loads the picture in the background and switches between the loading, picture and
 * no-picture states. The dialog keeps its own reference to the offers in Parameters, so it doesn't
 * depend on what the manager stores later.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a partner offer with a button that opens its web page.</summary>
public sealed class MegaRewardsOfferDialog : BaseDialog<MegaRewardsOfferDialogParams>
{
    public Picture Image = null!;

    /// <summary>Tinted with the partner's colour.</summary>
    public Panel BackgroundImage = null!;
    public SceneObject LoadingState = null!;

    /// <summary>Shown if the picture can't be loaded.</summary>
    public SceneObject NoImage = null!;
    public TextLabel OfferName = null!;
    public TextLabel OfferDescription = null!;
    public TextLabel ButtonText = null!;
    public TextLabel DisclaimerText = null!;

    /// <summary>
    /// Needs at least one offer, or the index throws. GetLoadedRewardsForPlacement guarantees this
    /// by returning null for an empty list.
    /// </summary>
    private MegaReward Reward => Parameters.Rewards.Rewards[0];

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task Display(MegaRewardsFetchedRewards rewards) => new MegaRewardsOfferDialogParams { Rewards = rewards }.Open();

    public override void OnEscapePressed()
    {
        Count(StatsAction.mr_reward_dismiss);
        Close();
    }

    protected override void Show()
    {
        var service = ServiceLocator.MegaRewards;
        Count(StatsAction.mr_reward_display);
        // Sets the time from which the cooldown in IsAvailable is measured.
        service.RecordRewardsDisplayed();
        service.MarkImpression(Reward).WrapErrors();
        // Each display uses up the stored offers, so the next one shows newly loaded ones. This
        // only replaces the manager's entry and leaves the list shown here intact.
        service.ClearAndRefreshPlacement(Parameters.Rewards.Placement.Name);
        var look = Reward.Creative;
        // The analytics name is used only if there is no creative at all.
        OfferName.Text = look?.OfferText ?? Reward.RewardName;
        OfferDescription.Text = look?.DescriptionText ?? "";
        // A missing button text is parsed as an empty string, so the length is tested to get the
        // localized default.
        ButtonText.Text = look is { ButtonText.Length: > 0 } ? look.ButtonText : Loc.alize("mega_reward_look");
        DisclaimerText.Text = look?.DisclaimerText ?? "";
        ShowPicture(look).WrapErrors();
    }

    private async Task ShowPicture(MegaRewardCreative? look)
    {
        Image.SceneObject.SetActive(false);
        NoImage.SetActive(false);
        LoadingState.SetActive(true);
        var picture = look is null ? null : await MegaRewardsManager.LoadPicture(look);
        // The dialog may have been closed while the picture was loading, and its parts must not be
        // touched after that.
        if (IsDestroyed)
        {
            return;
        }

        LoadingState.SetActive(false);
        Image.Sprite = picture;
        Image.SceneObject.SetActive(picture is not null);
        NoImage.SetActive(picture is null);
        // A picture exists only if look isn't null, which justifies the "!". If the colour can't
        // be read, the background keeps its own.
        if (picture is not null && HexColor.TryRead(look!.LogoBackgroundColor, out var color))
        {
            BackgroundImage.SafeSetColor(color);
        }
    }

    private void OnSignUpClicked()
    {
        Count(StatsAction.mr_reward_click);
        WebPage.Open(Reward.EntryURL);
        Close();
    }

    /// <summary>
    /// Tags each event with the offer's name and the placement, so displays, clicks and dismissals
    /// can be compared for each of them.
    /// </summary>
    private void Count(StatsAction action) =>
        Stats.Count(action, (StatsProp.type, Reward.RewardName), (StatsProp.source, Parameters.Rewards.Placement.Name));
}
