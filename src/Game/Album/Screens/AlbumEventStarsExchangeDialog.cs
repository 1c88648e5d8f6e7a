/*
 * Lists the exchange offers from the player's Tuning and trades stars for their grants. Show takes
 * the open album, or closes the dialog if there is none, and Refresh fills a view for each offer
 * that has one. A tap goes through _taps to the claim command, whose grants are celebrated before
 * the view is refreshed. Offers and views are matched by index, so both lists must keep the same
 * order.
 */
namespace Studio.Game;

/// <summary>Exchanges the stars of duplicate cards for packs. Also available in the days after an album's end.</summary>
public sealed class AlbumEventStarsExchangeDialog : BaseDialog<AlbumEventStarsExchangeDialogParams>
{
    public List<CardStarsExchangePackUI> CardStarsExchangePacks = [];
    public TextLabel StarsAmountText = null!;

    private readonly OneAtATime _taps = new();
    private AlbumEventComponent? _album;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display() => new AlbumEventStarsExchangeDialogParams().Open();

    protected override void Show()
    {
        _album = ServiceLocator.AlbumEventManager.GetOpenAlbum();
        if (_album is null)
        {
            Close();
            return;
        }

        Refresh(_album);
    }

    private void Refresh(AlbumEventComponent album)
    {
        int stars = ServiceLocator.AlbumEventManager.GetAlbumEventState(album.EventEtid).StarsForExchangeAmount;
        var offers = GameState.Player.Tuning.StarsExchangeDefinitions;
        // Stops at the end of the shorter list: with 4 offers and 3 views, the fourth offer isn't
        // shown.
        for (int i = 0; i < Math.Min(offers.Count, CardStarsExchangePacks.Count); i++)
        {
            var view = CardStarsExchangePacks[i];
            int cost = offers[i].StarsCost;
            view.CostAmountText.SafeSetText(StringUtils.FormatNumber(cost));
            view.ExchangeButton.SceneObject.SetActive(stars >= cost);
            view.ExchangeButtonDisabled.SceneObject.SetActive(stars < cost);
            // Sums only the gems among the grants, so an offer without gems gives 0.
            view.GemsText.Text = "+" + StringUtils.FormatNumber(offers[i].Grants.Where(grant => grant.GrantSubjectId == KnownETs.Gems).Sum(grant => grant.GrantAmount));
            // Capped at the cost, so 250 stars for a cost of 100 show as 100 of 100.
            view.Progress.Setup(Math.Min(stars, cost), cost);
        }

        StarsAmountText.Text = StringUtils.FormatNumber(stars);
    }

    private Task OnCardPackPurchaseClick(int index) => _taps.Run(async () =>
    {
        if (_album is not { } album || index >= GameState.Player.Tuning.StarsExchangeDefinitions.Count)
        {
            return;
        }

        var offer = GameState.Player.Tuning.StarsExchangeDefinitions[index];
        // Counted before the claim runs, so a claim that gives nothing is counted too. The number
        // starts at 1 for index 0.
        Stats.Count(StatsAction.album_trade_repeated_cards, (StatsProp.type, $"{index + 1}"));
        var given = (await AlbumEventStarsExchangePackClaim.Create(album.EventEtid, offer).Enqueue()).Given;
        if (given.Count > 0)
        {
            await IAPCelebrationDialog.Display(given, isSystemDialog: false);
        }

        if (!IsClosed)
        {
            Refresh(album);
        }
    });
}
