/*
 * Simulates players who open card packs until their album is complete, and checks the calendar of
 * the album events. PlayAlbum plays one album from an empty state and returns the days it took;
 * OpenPack hands over packs as grants, without a purchase. GetAlbumGemsADay spreads the rewards of
 * one album over the 63 days between two starts.
 */
namespace Studio.Game.Tests;

// Plays whole albums with the shipped cards and packs.
public sealed partial class BalanceTest
{
    [Fact]
    public void Half_of_the_regular_players_complete_their_album_in_fifty_days()
    {
        // The days are in ascending order, so index 100 of 200 is the median and index 20 marks
        // the fastest tenth.
        int[] days = [.. Enumerable.Range(0, 200).Select(_ => PlayAlbum()).Order()];

        Assert.InRange(days[days.Length / 2], 47, 53);
        Assert.InRange(days[days.Length / 10], 35, 57);
    }

    [Fact]
    public void Albums_run_for_57_days_and_start_every_nine_weeks_for_five_years()
    {
        var albums = _game.Content.GetEntityTemplatesByTag(EntityTag.AlbumEvent, includeAbstract: false).Select(et => et.Components.AlbumEvent)
            .OrderBy(album => album.StartCalendarDate.ToDateTime()).ToList();

        Assert.True(albums[^1].EndCalendarDate.ToDateTime() - albums[0].StartCalendarDate.ToDateTime() > TimeSpan.FromDays(5 * 365 - 7));
        // An album of 57 days and a gap of 6 make 63 days, which is nine weeks from start to
        // start.
        Assert.All(albums.Zip(albums.Skip(1)), pair => Assert.Equal(
            (57, 6),
            ((AlbumEventManager.GetEnd(pair.First) - pair.First.StartCalendarDate.ToDateTime()).Days, (pair.Second.StartCalendarDate.ToDateTime() - AlbumEventManager.GetEnd(pair.First)).Days)));
        Assert.All(albums, album => Assert.Equal(100, album.AlbumSubcategories.Sum(page => page.CardEtids.Count)));
    }

    /// <summary>
    /// Counts the gems of every page in full, but only half of those for the whole album, because half of the players don't complete it.
    /// </summary>
    private double GetAlbumGemsADay()
    {
        var album = _game.Player.GetEntityTemplateByNameThisIsExpensive("e_album_2027_02_01")!.Components.AlbumEvent;
        return (album.AlbumSubcategories.Sum(page => Worth(page.SubcategoryCompletionReward)) + album.AlbumCompletionRewards.Sum(Worth) / 2.0) / 63;
    }

    /// <summary>The player plays eight matches a day, and wins 55 percent of them.</summary>
    private int PlayAlbum()
    {
        const int matchesPerDay = 8;
        var albums = ServiceLocator.AlbumEventManager;
        var album = albums.GetActiveAlbumEvent()!;
        var random = GameApp.Current.Random;
        var offer = _game.Player.Tuning.StarsExchangeDefinitions.Single();
        // Clearing the state makes the runs independent. The state variable is fetched after this,
        // because the loop below reads and lowers its stars directly.
        _game.Player.AlbumState = null;
        OpenPack(KnownETs.AlbumPackBlueIntro);
        var state = albums.GetAlbumEventState(album.EventEtid);
        int day = 0;
        // The days are just counted and the game clock stands still, so the same album remains
        // active however long a run takes.
        while (!albums.IsAlbumCompleted(album))
        {
            day++;
            for (int match = 0; match < matchesPerDay; match++)
            {
                // Eight matches bring 4.4 packs a day on average, about 3.3 brown and 1.1 green.
                if (random.NextDouble() < 0.55)
                {
                    OpenPack(random.NextDouble() < 0.75 ? KnownETs.AlbumPackBrown : KnownETs.AlbumPackGreen);
                }
            }

            // The condition is tested again after each exchange, so several can follow on one day.
            while (state.StarsForExchangeAmount >= offer.StarsCost)
            {
                state.StarsForExchangeAmount -= offer.StarsCost;
                _game.Give(offer.Grants);
            }
        }

        return day;
    }

    private void OpenPack(int pack) => _game.Give([new Grant { GrantType = GrantType.AlbumCardPackGrant, GrantSubjectId = pack, GrantAmount = 1 }]);
}
