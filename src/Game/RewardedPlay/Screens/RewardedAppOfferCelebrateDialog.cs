/*
 * Presents a paid offer together with offers of the same app that the player can still complete.
 * The offer arrives through Display, and Show counts the claim and fills the rows.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Celebrates the payment for an offer, and shows the next offers.</summary>
public sealed class RewardedAppOfferCelebrateDialog : BaseDialog<RewardedAppOfferCelebrateDialogParams>
{
    public TextLabel ValueText = null!;
    public RewardedTabContentOfferCellView CompletedOffer = null!;

    /// <summary>The heading of the next offers.</summary>
    public SceneObject NextTitle = null!;
    public List<RewardedTabContentOfferCellView> NextOffers = [];

    public static Task Display(RewardedAppOffer offer) => new RewardedAppOfferCelebrateDialogParams { Offer = offer }.Open();

    protected override void Show()
    {
        var offer = Parameters.Offer;
        Stats.Count(StatsAction.gp_claim_milestone, (StatsProp.usd_pennies, offer.Pennies), (StatsProp.level, offer.EnglishDescription));
        HeaderText.Text = offer.Description;
        ValueText.Text = StringUtils.FormatDollars(offer.Pennies);
        CompletedOffer.Setup(offer, isLastInList: true);
        // The number of row views limits the list: with three rows and five completable offers,
        // the first three appear.
        var next = offer.RewardedApp.VisibleOffers.Where(GameState.RewardedUser!.CanComplete).Take(NextOffers.Count).ToList();
        NextTitle.SetActive(next.Count > 0);
        // The last element is looked up inside the callback, so an empty list isn't indexed up
        // front.
        NextOffers.ShowEach(next, (row, coming) => row.Setup(coming, isLastInList: coming == next[^1]));
    }
}
