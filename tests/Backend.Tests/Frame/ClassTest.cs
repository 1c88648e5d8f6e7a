using System.Text;
using System.Text.Json;
using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>Thirty pupils who play like everyone else, but share one network address.</summary>
public sealed class ClassTest(TestBackend backend) : IClassFixture<TestBackend>
{
    private const int Pupils = 30;
    private const int Matches = 3;

    [Fact]
    public async Task A_class_of_thirty_can_play_whole_matches_without_a_refused_request()
    {
        using var teacher = await TestPlayer.Enter(backend.Address);
        long team = (await teacher.Ask("Team/Create", ("TeamName", "Class 7b"), ("Emblem", "owl"))).RawResponse.SafeGetDict("NewTeam")!.SafeGetLong("TeamId");
        await Task.WhenAll(Enumerable.Range(0, Pupils).Select(number => Task.Run(() => Play(number, team))));
        Assert.Equal(Pupils + 1, (await teacher.Ask("Team/Refresh")).RawResponse.SafeGetDict("NewTeam")!.SafeGetList("Roster")!.Count);
    }

    private async Task Play(int number, long team)
    {
        using var pupil = await TestPlayer.Enter(backend.Address, $"Pupil {number}");
        using var line = await TestSocket.Open(pupil);
        using var client = new HttpClient();
        var saves = await pupil.Game.OpenSaves();
        await Ask("Team/Join", ("TeamId", team), ("Level", 5));
        await Ask("League/Register");
        for (int i = 0; i < Matches; i++)
        {
            // The pupils are matched with each other.
            var match = await pupil.Start(await pupil.AskForMatch("Match/FindMatch", ("QueueName", "class")));
            string id = match.SafeGetString("UniqueId");
            while ((match = (await pupil.Refresh())[id]).SafeGetString("Status") != "Complete")
            {
                if (match.SafeGetLong("ActivePlayer") == pupil.Id)
                {
                    Assert.True((await pupil.Play(match, 1500)).Successful);
                }
                else
                {
                    await Task.Delay(50);
                }
            }

            await Ask("League/IncrementScore", ("Amount", 50), ("AdToken", id));
            Assert.True(await pupil.Game.Do(() => saves.Save(TestGame.Blob, new byte[300_000])));
            string report = JsonSerializer.Serialize(new { Provider = "Firebase", BatchId = id + number, Events = new[] { new { Name = "game_finished" } } });
            (await client.PostAsync(backend.Address + "/Analytics?Action=Events", new StringContent(report, Encoding.UTF8, "application/json"))).EnsureSuccessStatusCode();
        }

        Assert.True(await pupil.Game.Do(() => saves.Archive(TestGame.Blob, new byte[300_000])));

        async Task Ask(string action, params (string Key, object? Value)[] arguments)
        {
            var answer = await pupil.Ask(action, arguments);
            Assert.True(answer.Successful, $"{action}: {answer.ErrorCode}");
        }
    }
}
