/*
 * Checks that the gem balance changes only when it should in matches for stakes: not before the
 * player confirms, and once for a prize. Each test puts a match straight into the list of the
 * match service, initialises the stakes manager after that, and compares the balance with the one
 * noted at the start.
 */
namespace Studio.Game.Tests;

public sealed class StakesRecordTest
{
    /// <summary>Another player's game can send any data about a match.</summary>
    [Fact]
    public void No_gems_are_staked_until_the_player_confirms()
    {
        using var game = new ScreenGame();
        int gems = GameState.Player.GetGems(GameTime.Now);
        var match = new Match { UniqueId = "trap", Status = Match.MatchStatus_InProgress, StakesAmount = 50, Source = "random", Players = { 7, GameState.Player.Id } };
        game.Do(() =>
        {
            ServiceLocator.Social.Matches.AllMatches["trap"] = match;
            ServiceLocator.GameStakes.Init(GameState.Player);
            // Not awaited, because sitting down waits for the player's answer in the dialog. The
            // balance is compared while that dialog is still open.
            ServiceLocator.GameStakes.SitDown(match).WrapErrors();
        });
        game.WaitUntil(() => game.Top is ConfirmDialog);
        Assert.Equal(gems, GameState.Player.GetGems(GameTime.Now));
    }

    /// <summary>A long match has ended. Its record is the oldest one, and the match service keeps it in its list for two more days.</summary>
    [Fact]
    public void A_match_for_gems_pays_its_prize_once_even_after_many_other_matches()
    {
        using var game = new ScreenGame();
        long me = GameState.Player.Id;
        int gems = GameState.Player.GetGems(GameTime.Now);
        var table = game.Do(() =>
        {
            ServiceLocator.Social.Matches.AllMatches["slow"] = new Match
            {
                UniqueId = "slow",
                Status = Match.MatchStatus_Complete,
                StakesAmount = 50,
                Players = { me, 7 },
                WinningPlayers = { me },
                DepositedStakes = { [me] = 50, [7] = 50 },
            };
            ServiceLocator.GameStakes.Init(GameState.Player);
            return ServiceLocator.GameStakes.GetTableByStakesLevel(50)!;
        });
        LookTwice();
        // Added once, although LookTwice synchronizes twice.
        gems += table.Components.TableStakes.RewardAmount;
        Assert.Equal(gems, GameState.Player.GetGems(GameTime.Now));
        game.Do(async () =>
        {
            // 250 matches are more than the 200 records that remain at the end, so the record of
            // "slow", the oldest, is under pressure to be dropped. The service still lists that
            // match as won, so a forgotten payment would be paid again by the next
            // synchronization.
            for (int i = 0; i < 250; i++)
            {
                await InitializeHighStakesMatchCommand.Create($"quick {i}", table.EntityTemplateId, 50).Enqueue();
                await ConcludeStakesMatchCommand.Create($"quick {i}", table.EntityTemplateId, new(0, DidWin: false, "", BothStakesDeposited: true)).Enqueue();
            }
        }).WrapErrors();
        LookTwice();
        Assert.Equal((200, gems), (GameState.Player.HighStakes.Matches.Count, GameState.Player.GetGems(GameTime.Now)));

        // The first pass may pay, the second must find nothing to do. The half second after each
        // lets the unawaited work finish.
        void LookTwice()
        {
            for (int i = 0; i < 2; i++)
            {
                game.Do(() => ServiceLocator.GameStakes.SynchronizeAllMatches().WrapErrors());
                game.Run(0.5);
            }
        }
    }
}
