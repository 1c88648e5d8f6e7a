using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>The card albums: which one is active, and the player's progress. There is a pause between two albums.</summary>
public sealed partial class AlbumEventManager
{
    /// <summary>How long after its end an album still accepts packs and exchanges stars.</summary>
    private static readonly TimeSpan _afterEnd = TimeSpan.FromDays(7);

    /// <summary>The number of state keys reserved for each album, so that each of its runs has a separate state.</summary>
    private const int MostRounds = 100;

    private readonly AlbumTerms _terms = new();

    private IEnumerable<AlbumEventComponent> Albums => _terms.GetAll(GameTime.Now);

    /// <summary>Returns an album with the dates of its latest run.</summary>
    public AlbumEventComponent? Find(int albumEtid) => Albums.FirstOrDefault(album => album.EventEtid == albumEtid);

    public static DateTime GetEnd(AlbumEventComponent album) => album.EndCalendarDate.ToDateTime().ToUniversalTime();

    public AlbumState GetState(Player? player = null) => (player ?? GameState.Player).AlbumState ??= new AlbumState();

    /// <summary>
    /// Returns the player's state in an album. In a new album, or a new run after years, the wheel can be spun immediately. An earlier run's state is
    /// kept, because the years may only have passed on a wrong clock.
    /// </summary>
    public AlbumEventState GetAlbumEventState(int albumEtid, Player? player = null)
    {
        var states = GetState(player).AlbumEventStates;
        int round = _terms.GetRound(albumEtid, GameTime.Now);
        int key = round == 0 ? albumEtid : -((albumEtid * MostRounds) + (round % MostRounds));
        if (!states.TryGetValue(key, out var state))
        {
            states[key] = state = new AlbumEventState { NextAlbumPackWheelSpinAvailableTime = Timestamp.FromDateTime(GameTime.Now) };
        }

        return state;
    }

    /// <summary>Returns the active album, or null in the pause between two.</summary>
    public AlbumEventComponent? GetActiveAlbumEvent() => Albums.FirstOrDefault(IsOn);

    /// <summary>Returns true if an album is active and the player has unlocked the feature.</summary>
    public bool IsAlbumEventActive() => Feature.IsUnlocked(KnownETs.FeatureAlbum) && GetActiveAlbumEvent() is not null;

    /// <summary>Returns true if an album is active and the player has seen its introduction.</summary>
    public bool ShouldShowAlbumFeature() => IsAlbumEventActive() && GetAlbumEventState(GetActiveAlbumEvent()!.EventEtid).EventIntroPopupSeen;

    /// <summary>True if an album is active that the player hasn't started.</summary>
    public bool HasNewAlbum => IsAlbumEventActive() && !ShouldShowAlbumFeature();

    /// <summary>Returns the album that ended less than a week ago, or null.</summary>
    public AlbumEventComponent? GetRecentlyFinishedAlbumEvent() =>
        Albums.FirstOrDefault(album => GameTime.Now - GetEnd(album) is { Ticks: >= 0 } passed && passed <= _afterEnd);

    /// <summary>Returns the album for which packs are opened and whose stars can be spent.</summary>
    public AlbumEventComponent? GetOpenAlbum() => GetActiveAlbumEvent() ?? GetRecentlyFinishedAlbumEvent();

    /// <summary>All cards of an album, page by page.</summary>
    public IReadOnlyList<int> GetAllAlbumEventCardsEtids(AlbumEventComponent album) => [.. album.AlbumSubcategories.SelectMany(page => page.CardEtids)];

    public int GetNumOwnedCards(AlbumEventComponent album, IEnumerable<int> cardEtids, Player? player = null) =>
        CountOwned(cardEtids, GetAlbumEventState(album.EventEtid, player));

    public int GetNumOfNewCards(AlbumEventComponent album, IEnumerable<int> cardEtids, Player? player = null)
    {
        var owned = GetAlbumEventState(album.EventEtid, player).OwnedCards;
        return cardEtids.Count(card => owned.TryGetValue(card, out var state) && state.IsNew);
    }

    public int GetNumOfNewCards(AlbumEventComponent album, Player? player = null) =>
        album.AlbumSubcategories.Sum(page => GetNumOfNewCards(album, page.CardEtids, player));

    public int GetOwnedCardsCount(AlbumEventComponent album, Player? player = null) => GetNumOwnedCards(album, GetAllAlbumEventCardsEtids(album), player);

    public int GetNumOfCompletedSubcategories(AlbumEventComponent album, Player? player = null) =>
        album.AlbumSubcategories.Count(page => GetNumOwnedCards(album, page.CardEtids, player) == page.CardEtids.Count);

    public bool IsAlbumCompleted(AlbumEventComponent album, Player? player = null) =>
        GetNumOfCompletedSubcategories(album, player) == album.AlbumSubcategories.Count;

    public bool IsAnyCardNew(AlbumEventComponent album, Player? player = null) =>
        GetAlbumEventState(album.EventEtid, player).OwnedCards.Values.Any(card => card.IsNew);

    /// <summary>Returns true if the player has enough stars for an offer of the exchange.</summary>
    public bool CanExchangeStars(AlbumEventComponent album) =>
        GetAlbumEventState(album.EventEtid).StarsForExchangeAmount >= GameState.Player.Tuning.StarsExchangeDefinitions.Min(offer => offer.StarsCost);

    private static int CountOwned(IEnumerable<int> cards, AlbumEventState state) => cards.Count(state.OwnedCards.ContainsKey);

    private static bool IsOn(AlbumEventComponent album) =>
        album.StartCalendarDate.IsPast() && album.EndCalendarDate.IsFuture();
}
