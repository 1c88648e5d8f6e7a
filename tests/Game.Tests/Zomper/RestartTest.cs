namespace Studio.Game.Tests;

/// <summary>The program is killed after every step of a match and started again.</summary>
public sealed class RestartTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("zomper-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task A_match_goes_on_after_each_kill_as_if_nothing_had_happened()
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

            // The record has just been saved, and the next save would be due only in ten seconds.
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

    /// <summary>The match, the rows and dice of a turn that has begun, and what the player has had for it all.</summary>
    private static string Describe(Player player, string id)
    {
        var turn = player.PlayerTurnStates.GetValueOrDefault(id);
        return $"{player.LocalMatches[id]} {(turn?.IsFirstRollDone == true ? $"{turn.Boards} {turn.Dice}" : "")} {player.PlayerStats}";
    }
}
