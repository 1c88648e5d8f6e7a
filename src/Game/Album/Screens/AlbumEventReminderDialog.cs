/*
 * Shows the progress in one album together with its remaining time, pack offers and stars. Show
 * subscribes to purchases, starts the countdown, fills the view through Refresh and enqueues the
 * command that records the reminder as seen. Refresh runs again after a purchase event and after
 * the exchange dialog, so that the numbers follow the player's state. AfterClose ends the
 * subscription.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Reminds the player of an album in its last week, and of unused stars after its end.</summary>
public sealed class AlbumEventReminderDialog : BaseDialog<AlbumEventReminderDialogParams>
{
    public AlbumCardPackIapOffersUI CardPackIapOffers = null!;
    public TextLabel TimeRemainingText = null!;
    public ProgressBar CardsOwned = null!;
    public TextLabel CardsLeftText = null!;

    /// <summary>"weekly_reminder" or "end_reminder".</summary>
    public StateSwitch ReminderStateSwitch = null!;
    public TextLabel StarsOwnedText = null!;
    public SceneObject StarsExchangeBadge = null!;

    /// <summary>
    /// Kept so that AfterClose unsubscribes from the same object that Show subscribed to, even if
    /// GameState.Player has changed. It is null until Show has run.
    /// </summary>
    private Player? _player;

    private AlbumEventComponent Album => Parameters.AlbumEventComponent;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display(AlbumEventComponent album) => new AlbumEventReminderDialogParams { AlbumEventComponent = album }.Open();

    protected override void Show()
    {
        _player = GameState.Player;
        ConsumablePurchasedModelEvent.Subscribe(_player, OnPurchased);
        ReminderStateSwitch.SetState("weekly_reminder");
        // Begins after the weekly state is set, so that "end_reminder" isn't overwritten if the
        // callback comes at once.
        Countdown.Begin(TimeRemainingText, AlbumEventManager.GetEnd(Album), () => ReminderStateSwitch.SetState("end_reminder"));
        Refresh();
        AlbumEventReminderSeenCommand.Create(Album.EventEtid).Enqueue().WrapErrors();
    }

    protected override void AfterClose()
    {
        if (_player is not null)
        {
            ConsumablePurchasedModelEvent.Unsubscribe(_player, OnPurchased);
        }
    }

    private void OnPurchased(ModelEvent evt) => Refresh();

    private void Refresh()
    {
        var albums = ServiceLocator.AlbumEventManager;
        int total = albums.GetAllAlbumEventCardsEtids(Album).Count;
        int owned = albums.GetOwnedCardsCount(Album);
        CardsOwned.Setup(owned, total);
        // With 93 of 100 cards owned, the amount is 7.
        CardsLeftText.Text = Loc.alize("album_event_cards_remaining", "amount", $"{total - owned}");
        StarsOwnedText.Text = StringUtils.FormatNumber(albums.GetAlbumEventState(Album.EventEtid).StarsForExchangeAmount);
        CardPackIapOffers.Display();
        StarsExchangeBadge.SetActive(albums.CanExchangeStars(Album));
    }

    private async Task OnStarsClicked()
    {
        await AlbumEventStarsExchangeDialog.Display();
        // The reminder may have been closed while the exchange dialog was awaited.
        if (!IsClosed)
        {
            Refresh();
        }
    }
}
