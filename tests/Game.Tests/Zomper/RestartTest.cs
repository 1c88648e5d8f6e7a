namespace Studio.Game.Tests;

/// <summary>Kills and restarts the game after every step of a match.</summary>
public sealed class RestartTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("zomper-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task A_match_continues_unchanged_after_the_game_is_killed_at_any_step()
    {
        string id;
        using (var game = new ShippedGame(_folder))
        {
            id = (await SensiblePlayer.StartMatch()).Handler.GameMatch.UniqueId;
        }

        string? before = null;
        bool isOver = false;
        int gems = -1;
        for (int step = 0; !isOver; step++)
        {
            using var game = new ShippedGame(_folder, seed: step);
            if (before is not null)
            {
                Assert.Equal(before, Describe(game.Player, id));
            }

            // The record has just been saved, so the next regular save is ten seconds away.
            await SetFlagCommand.Create("flag", step).Enqueue();
            var player = new SensiblePlayer(id);
            if (player.Handler.IsMatchComplete)
            {
                isOver = player.Handler.IsResolved;
                int had = game.Gems;
                var summary = await player.Handler.ProcessMatchEnd();
                Assert.Equal(isOver, summary.isViewingResolvedMatch);
                Assert.Equal(isOver ? gems : had + summary.grants!.Where(g => g.GrantSubjectId == KnownETs.Gems).Sum(g => g.GrantAmount), game.Gems);
                gems = game.Gems;
            }
            else
            {
                await player.Step();
            }

            before = Describe(game.Player, id);
        }
    }

    /// <summary>Describes the match, the rows and dice of the current turn, and everything that the player has been granted.</summary>
    private static string Describe(Player player, string id)
    {
        var turn = player.PlayerTurnStates.GetValueOrDefault(id);
        return $"{player.LocalMatches[id]} {(turn?.IsFirstRollDone == true ? $"{turn.Boards} {turn.Dice}" : "")} {player.PlayerStats}";
    }
}
