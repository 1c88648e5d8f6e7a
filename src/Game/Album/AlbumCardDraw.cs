namespace Studio.Game;

/// <summary>Draws the cards of a pack from an album. Each pack colour has its own rules.</summary>
public sealed class AlbumCardDraw(AlbumEventComponent album, AlbumEventState state)
{
    private const int GoldStars = 6;
    private const int HighStars = 3;
    private const float CompletePageChance = 0.8f;

    private readonly IReadOnlyList<int> _cards = ServiceLocator.AlbumEventManager.GetAllAlbumEventCardsEtids(album);

    private static float Roll => GameApp.Current.Random.NextSingle();

    public static int StarsOf(int cardEtid) => ET.Get(cardEtid)?.Components?.AlbumCard?.StarsAmount ?? 0;

    public static int DetermineStarsFromRoll(float roll) => roll switch
    {
        < 0.35f => 1,
        < 0.61f => 2,
        < 0.79f => 3,
        < 0.89f => 4,
        < 0.95f => 5,
        _ => GoldStars,
    };

    /// <summary>Returns true if a purple pack must contain a new card. The chance grows with each purple pack in a row that had none.</summary>
    public bool ShouldApplyPurpleBoost(int streak) => streak switch
    {
        > 3 => true,
        3 => Roll < 0.66f,
        2 => Roll < 0.33f,
        _ => false,
    };

    /// <param name="pack">The pack that is opened.</param>
    /// <param name="place">The index of the card within the pack.</param>
    /// <param name="isBoosted">True if a purple pack must end with a card that the player doesn't have.</param>
    /// <param name="hasHighCard">True if one of the cards before it had three stars or more.</param>
    public int Next(AlbumCardPackComponent pack, int place, bool isBoosted, bool hasHighCard) => pack.PackType switch
    {
        AlbumCardPackType.Red when place == 0 => SelectRedPackGuaranteedCard(),
        AlbumCardPackType.BlueIntro when place == 0 => Pick(_cards.Where(card => StarsOf(card) == GoldStars)) ?? Pick(_cards)!.Value,
        AlbumCardPackType.Purple when place == pack.CardGrantsCount - 1 => SelectLastPurpleCard(isBoosted, hasHighCard),
        _ => GetRandomCardEtid(),
    };

    private int GetRandomCardEtid()
    {
        int stars = DetermineStarsFromRoll(Roll);
        return Pick(_cards.Where(card => StarsOf(card) == stars)) ?? Pick(_cards)!.Value;
    }

    private int SelectLastPurpleCard(bool isBoosted, bool hasHighCard)
    {
        var high = _cards.Where(card => StarsOf(card) >= HighStars);
        return isBoosted || !_cards.Any(IsMissing) ? Pick(high.Where(IsMissing)) ?? Pick(high) ?? GetRandomCardEtid()
            : hasHighCard ? GetRandomCardEtid()
            : Pick(high) ?? GetRandomCardEtid();
    }

    /// <summary>Returns a gold card that the player doesn't have. If there is none left, often the last missing card of a page.</summary>
    private int SelectRedPackGuaranteedCard() =>
        Pick(_cards.Where(card => IsMissing(card) && StarsOf(card) == GoldStars))
        ?? (Roll < CompletePageChance ? Pick(GetCardsFromAlmostCompleteSets()) : null)
        ?? Pick(_cards.Where(card => IsMissing(card) || StarsOf(card) >= HighStars))
        ?? Pick(_cards)!.Value;

    private IEnumerable<int> GetCardsFromAlmostCompleteSets() =>
        album.AlbumSubcategories.Select(page => page.CardEtids.Where(IsMissing).Take(2).ToList()).Where(missing => missing.Count == 1).Select(missing => missing[0]);

    private bool IsMissing(int card) => !state.OwnedCards.ContainsKey(card);

    private static int? Pick(IEnumerable<int> candidates)
    {
        int[] all = [.. candidates];
        return all.Length == 0 ? null : all[GameApp.Current.Random.Next(all.Length)];
    }
}
