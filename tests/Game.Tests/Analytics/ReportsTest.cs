using System.Net;

namespace Studio.Game.Tests;

/// <summary>What the makers learn of a game that has crashed.</summary>
public sealed class ReportsTest
{
    [Fact]
    public void A_crash_on_any_thread_is_told_until_the_services_take_it_also_after_a_kill()
    {
        using var game = new StartedGame();
        var sent = new List<string>();
        bool refuses = true;
        game.Answering = async (request, send) =>
        {
            string body = request.RequestUri!.Query.Contains("Action=Events", StringComparison.Ordinal) ? await request.Content!.ReadAsStringAsync() : "";
            if (!body.Contains("Broken dice", StringComparison.Ordinal))
            {
                return await send();
            }

            sent.Add((string)Json.ReadObject(body)!["BatchId"]!);
            return refuses ? new HttpResponseMessage(HttpStatusCode.ServiceUnavailable) : await send();
        };
        game.StartToScreen();
        game.Do(() => Task.Run(() => throw new InvalidOperationException("Broken dice")).WrapErrors());
        game.WaitUntil(() => sent.Count > 0);

        refuses = false;
        int before = sent.Count;
        game.Kill();
        game.Start();
        game.WaitUntil(() => sent.Count > before);
        game.Run(2);
        Assert.Equal(before + 1, sent.Count);
        Assert.Single(sent.Distinct());
    }
}
