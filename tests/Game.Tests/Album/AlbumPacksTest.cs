/*
 * Processes grants of card packs directly on a player with the shipped data, then checks the
 * album's state, gems and dice. `OwnAllBut` sets up which cards are missing and `Open` adds a
 * pack's contents to the player at once, so no screens or waits are involved. Packs are drawn at
 * random, so tests of guaranteed results repeat the draw or allow a range.
 */
namespace Studio.Game.Tests;

/// <summary>Contents and rewards of card packs, with the shipped cards.</summary>
public sealed class AlbumPacksTest : IDisposable
{
    private readonly ShippedGame _game = new();
    private readonly AlbumEventComponent _album;

    public AlbumPacksTest()
    {
        // Field initialisers run before this body, so the game and its services exist when the
        // album is looked up. The album is kept, so tests that move the clock still refer to the
        // one that was active at the start.
        _album = Albums.GetActiveAlbumEvent()!;
    }

    private static AlbumEventManager Albums => ServiceLocator.AlbumEventManager;

    private AlbumEventState State => Albums.GetAlbumEventState(_album.EventEtid);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_reward_of_three_packs_opens_three_and_applying_it_again_adds_no_cards()
    {
        var three = new Grant { GrantType = GrantType.AlbumCardPackGrant, GrantSubjectId = KnownETs.AlbumPackBrown, GrantAmount = 3 };
        var given = ServiceLocator.Grants.ProcessGrants([three], _game.Player, GameTime.Now, new GrantContext(GrantContextType.MatchWin)).AllGrants;
        // One grant with an amount of 3 becomes three grants, each with the two cards of a brown
        // pack nested inside.
        Assert.Equal([2, 2, 2], given.Select(pack => pack.NestedGrants.Count));
        int cards = State.OwnedCards.Count;
        // `ProcessGrants` has already added the cards, and the returned grants carry them. Giving
        // these grants again must not draw new ones, so the count stays the same.
        _game.Give([.. given]);
        Assert.Equal(cards, State.OwnedCards.Count);
    }

    [Fact]
    public async Task Loot_contains_the_stated_number_of_packs_and_doubling_the_reward_opens_new_ones()
    {
        var loot = new LootTableComponent
        {
            Rolls =
            {
                new LootTableRoll
                {
                    // One roll that yields all its outcomes leaves nothing to chance but the cards
                    // themselves.
                    RollCount = 1,
                    RollType = LootTableRollType.All,
                    Outcomes = { new LootTableOutcome { Grants = { new Grant { GrantType = GrantType.AlbumCardPackGrant, GrantSubjectId = KnownETs.AlbumPackGreen, GrantAmount = 3 } } } },
                },
            },
        };
        var won = ServiceLocator.Grants.ProcessGrants(
            [new Grant { GrantType = GrantType.LootGrant, GrantAmount = 1, Loot = loot }], _game.Player, GameTime.Now, new GrantContext(GrantContextType.MatchWin)).AllGrants;
        Assert.Equal([3, 3, 3], won.Select(pack => pack.NestedGrants.Count));

        var doubled = (await RewardGrantsCommand.CreateAgain(won, GrantContextType.MatchEndX2).Enqueue()).Given;
        Assert.Equal([3, 3, 3], doubled.Select(pack => pack.NestedGrants.Count));
        // Two draws may contain the same card by chance, so the grants are compared by reference:
        // none of the objects may be reused from the first reward.
        Assert.Empty(won.SelectMany(pack => pack.NestedGrants).Intersect(doubled.SelectMany(pack => pack.NestedGrants), ReferenceEqualityComparer.Instance));
    }

    [Fact]
    public void Completing_an_album_whose_die_is_owned_grants_another_albums_die_or_else_gems()
    {
        int last = _album.AlbumSubcategories[^1].CardEtids[^1];
        // The third completion reward is this album's own die, which the first round should grant.
        int own = _album.AlbumCompletionRewards[2].GrantSubjectId;
        List<int> won = [];
        for (int dice = 0; dice < 20; dice++)
        {
            // Clearing the cards and leaving one out allows the album to be completed again in
            // each round, while the dice won earlier are kept.
            OwnAllBut(last);
            int gems = _game.Gems;
            // The cosmetics state may not exist before the first die is granted, which counts as
            // no dice.
            int before = _game.Player.CosmeticsState?.TileStates.Count ?? 0;
            Open(KnownETs.AlbumPackRed);
            int after = _game.Player.CosmeticsState!.TileStates.Count;
            won.Add(after - before);
            // Completion pays 108 gems together with a new die, or 108 + 50 = 158 when no new die
            // was granted.
            Assert.Equal(gems + 108 + (after > before ? 0 : 50), _game.Gems);
        }

        Assert.True(_game.Player.CosmeticsState!.TileStates.ContainsKey(own));
        // The list holds 1 for a die and 0 for gems, so descending order means that dice come
        // first and never resume once gems have replaced them.
        Assert.Equal(won.OrderDescending(), won);
        // At least 2 proves that another album's die followed the own one; at most 19 proves that
        // the dice ran out within the 20 rounds.
        Assert.InRange(won.Sum(), 2, 19);
    }

    [Fact]
    public void Completed_album_pages_and_albums_pay_their_rewards_once()
    {
        int missing = _album.AlbumSubcategories[^1].CardEtids[^1];
        OwnAllBut(missing);
        int gems = _game.Gems;
        var given = Open(KnownETs.AlbumPackRed).Single();

        Assert.Equal((gems + 108, 5, true), (_game.Gems, _game.Have(KnownETs.ResourceUndoPowerUp), Albums.IsAlbumCompleted(_album)));
        // Page indexes start at 0, so 11 is the twelfth page, the one that the missing card
        // belongs to.
        Assert.Contains("\"NewlyCompletedSubcategoryIndexes\":[11],\"AlbumRewardGiven\":true", given.MetaData);
        Assert.Equal(6, given.NestedGrants.Count);
        Assert.True(_game.Player.CosmeticsState.TileStates.ContainsKey(_album.AlbumCompletionRewards[2].GrantSubjectId));

        // Neither another pack for the complete album nor the first pack given again may pay a
        // second time.
        Open(KnownETs.AlbumPackRed);
        _game.Give([given]);
        Assert.Equal(gems + 108, _game.Gems);
    }

    [Fact]
    public void Duplicate_cards_are_converted_to_stars()
    {
        // Without arguments no card is left out, so every card in the pack is a duplicate.
        OwnAllBut();
        var cards = Open(KnownETs.AlbumPackPurple).Single().NestedGrants;

        Assert.Equal(cards.Sum(card => AlbumCardDraw.StarsOf(card.GrantSubjectId)), State.StarsForExchangeAmount);
        // The number of cards stays at 100, and this pack counts as the first in a row without a
        // missing card.
        Assert.Equal((100, 1), (State.OwnedCards.Count, State.PurplePackStreakWithoutMissingCardGrant));
    }

    [Fact]
    public void A_purple_pack_contains_a_missing_card_after_four_packs_without_one()
    {
        int missing = _album.AlbumSubcategories[4].CardEtids[^1];
        // A single draw could contain the card by luck, so the guarantee is tried 20 times. Each
        // round restores the streak of 4, because finding the card resets it to 0.
        for (int i = 0; i < 20; i++)
        {
            OwnAllBut(missing);
            State.PurplePackStreakWithoutMissingCardGrant = 4;
            Open(KnownETs.AlbumPackPurple);
            Assert.Equal((true, 0), (State.OwnedCards.ContainsKey(missing), State.PurplePackStreakWithoutMissingCardGrant));
        }
    }

    [Theory]
    [InlineData(0, 249, 249)]
    [InlineData(0, 250, 0)]
    [InlineData(24, 250, 0)]
    [InlineData(30, 250, 250)]
    public void Stars_can_be_traded_for_a_pack_until_the_next_album_begins(int days, int stars, int left)
    {
        _game.Wait(TimeSpan.FromDays(days));
        State.StarsForExchangeAmount = stars;
        var offer = _game.Player.Tuning.StarsExchangeDefinitions.Single();

        // The claim names the album from the start of the test even if another has begun since. It
        // reports success also when nothing is traded, so the stars and cards below tell the cases
        // apart.
        var result = AlbumEventStarsExchangePackClaim.Create(_album.EventEtid, offer).AlbumEventStarsExchangePackClaim.Run(_game.Player, GameTime.Now);

        // Duplicates in the pack have been converted to stars again.
        Assert.True(result.Successful);
        // A trade takes all 250 stars and may return up to 36 for duplicates. Without a trade the
        // amount must be exactly unchanged: 249 is one too few, and after 30 days the album is
        // over.
        Assert.InRange(State.StarsForExchangeAmount, left, left == 0 ? 36 : left);
        Assert.Equal(left == 0, State.OwnedCards.Count > 0);
    }

    /// <summary>
    /// Replaces all owned cards, so it can be called repeatedly. Stars and streaks are left as they
    /// are.
    /// </summary>
    private void OwnAllBut(params int[] missing)
    {
        State.OwnedCards.Clear();
        foreach (int card in Albums.GetAllAlbumEventCardsEtids(_album).Except(missing))
        {
            State.OwnedCards[card] = new AlbumCardState();
        }
    }

    private List<Grant> Open(int pack) => ServiceLocator.Grants.ProcessGrants(
        [new Grant { GrantType = GrantType.AlbumCardPackGrant, GrantSubjectId = pack, GrantAmount = 1 }], _game.Player, GameTime.Now, new GrantContext(GrantContextType.Admin)).OtherGrants;
}
