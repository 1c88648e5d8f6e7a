namespace Studio.Game.Tests;

/// <summary>What packs bring and pay, with the game's own cards.</summary>
public sealed class AlbumPacksTest : IDisposable
{
    private readonly ShippedGame _game = new();
    private readonly AlbumEventComponent _album;

    public AlbumPacksTest()
    {
        _album = Albums.GetActiveAlbumEvent()!;
    }

    private static AlbumEventManager Albums => ServiceLocator.AlbumEventManager;

    private AlbumEventState State => Albums.GetAlbumEventState(_album.EventEtid);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_reward_of_three_packs_opens_three_and_what_was_opened_stays_as_it_is()
    {
        var three = new Grant { GrantType = GrantType.AlbumCardPackGrant, GrantSubjectId = KnownETs.AlbumPackBrown, GrantAmount = 3 };
        var given = ServiceLocator.Grants.ProcessGrants([three], _game.Player, GameTime.Now, new GrantContext(GrantContextType.MatchWin)).AllGrants;
        Assert.Equal([2, 2, 2], given.Select(pack => pack.NestedGrants.Count));
        int cards = State.OwnedCards.Count;
        _game.Give([.. given]);
        Assert.Equal(cards, State.OwnedCards.Count);
    }

    [Fact]
    public void What_a_video_doubles_has_a_pack_of_its_own()
    {
        var again = RewardGrantsCommand.CreateAgain(Open(KnownETs.AlbumPackBrown), GrantContextType.MatchEndX2).RewardGrants.Rewards;
        Assert.Equal(2, ServiceLocator.Grants.ProcessGrants(again, _game.Player, GameTime.Now, new GrantContext(GrantContextType.MatchEndX2)).OtherGrants.Single().NestedGrants.Count);
    }

    [Fact]
    public void Pages_and_the_album_pay_once()
    {
        int missing = _album.AlbumSubcategories[^1].CardEtids[^1];
        OwnAllBut(missing);
        int gems = _game.Gems;
        var given = Open(KnownETs.AlbumPackRed).Single();

        Assert.Equal((gems + 108, 5, true), (_game.Gems, _game.Have(KnownETs.ResourceUndoPowerUp), Albums.IsAlbumCompleted(_album)));
        Assert.Contains("\"NewlyCompletedSubcategoryIndexes\":[11],\"AlbumRewardGiven\":true", given.MetaData);
        Assert.Equal(6, given.NestedGrants.Count);
        Assert.True(_game.Player.CosmeticsState.TileStates.ContainsKey(_album.AlbumCompletionRewards[2].GrantSubjectId));

        Open(KnownETs.AlbumPackRed);
        _game.Give([given]);
        Assert.Equal(gems + 108, _game.Gems);
    }

    [Fact]
    public void A_card_that_comes_again_leaves_its_stars()
    {
        OwnAllBut();
        var cards = Open(KnownETs.AlbumPackPurple).Single().NestedGrants;

        Assert.Equal(cards.Sum(card => AlbumCardDraw.StarsOf(card.GrantSubjectId)), State.StarsForExchangeAmount);
        Assert.Equal((100, 1), (State.OwnedCards.Count, State.PurplePackStreakWithoutMissingCardGrant));
    }

    [Fact]
    public void The_fifth_purple_pack_without_a_new_card_brings_one_of_three_stars_or_more()
    {
        int missing = _album.AlbumSubcategories[4].CardEtids[^1];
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
    public async Task Stars_buy_a_pack_until_the_next_album_begins(int days, int stars, int left)
    {
        _game.Wait(TimeSpan.FromDays(days));
        State.StarsForExchangeAmount = stars;
        var offer = _game.Player.Tuning.StarsExchangeDefinitions.Single();
        var command = AlbumEventStarsExchangePackClaim.Create(_album.EventEtid, offer);
        command.Header = new() { CreatedOn = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(GameTime.Now) };

        var result = await command.AlbumEventStarsExchangePackClaim.ExecuteCommand(_game.Player, command, new(), new());

        // Cards that were in the pack twice leave stars again.
        Assert.True(result.Successful);
        Assert.InRange(State.StarsForExchangeAmount, left, left == 0 ? 36 : left);
        Assert.Equal(left == 0, State.OwnedCards.Count > 0);
    }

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
