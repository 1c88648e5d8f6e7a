/*
 * Plays tournaments through their screens, from the bracket to the claimed prize, with bots as
 * opponents. ChooseBots sets their strength before each entry, which steers the player to a loss
 * in the first tournament and to the title in the second. PlayMatch then plays one match to its
 * end, after which the stored state in Run is checked.
 */
namespace Studio.Game.Tests;

/// <summary>Whole tournaments, with every roll and button tapped.</summary>
public sealed class PlayOffsByTapsTest : IDisposable
{
    private readonly StartedGame _game = new();

    private static PlayOffsLocalState Run => ServiceLocator.PlayOffs.GetState();

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_eliminated_player_can_pay_to_enter_again_and_win_the_title()
    {
        _game.StartAtHome(matches: 60);
        _game.Game.Random = new Random(5);
        _game.OpenEvent<PlayOffsBracketView>(PlayOffsFeature.Card, () => _game.FindAll<PlayOffsCarouselView>()[0].SceneObject);

        ChooseBots(strength: 3000);
        _game.Tap("PlayFreeButton");
        PlayMatch();
        // Losing the first match ends the tournament, so the bracket holds a single slot.
        Assert.Equal((PlayOffsPhase.PlayOffsLost, 1), (Run.Phase, Run.BracketSlots.Count));
        _game.Tap("ContinueButton");
        _game.Run(1);
        Assert.Equal(PlayOffsPhase.PlayOffsIdle, Run.Phase);

        int gems = Gems;
        ChooseBots(strength: 100);
        _game.Tap("PlayCostButton");
        _game.WaitUntil(() => Run.Phase == PlayOffsPhase.PlayOffsInitializing, 20, "The player does not get in");
        // The first entry was free, and the second costs 5 gems.
        Assert.Equal(gems - 5, Gems);
        for (int round = 1; round <= PlayOffsManager.TotalRounds; round++)
        {
            PlayMatch();
            // The round and the number of bracket slots grow together, by one per match won.
            Assert.Equal((round, round), (Run.CurrentRound, Run.BracketSlots.Count));
        }

        gems = Gems;
        _game.Tap("ClaimButton");
        _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog, 20, "Nobody celebrates");
        Assert.Equal(gems + 25, Gems);
        Assert.Empty(_game.Errors);
    }

    private void ChooseBots(int strength) => _game.ChooseBots(ServiceLocator.PlayOffs.GetTuningComponent()!.NormalDifficultyEtids, strength);

    private void PlayMatch()
    {
        _game.WaitForTable();
        new TablePlayer(_game).PlayToTheEnd(PlayOffsManager.PlayOffsMatchId);
        _game.FinishPlayOffsMatch();
    }
}
