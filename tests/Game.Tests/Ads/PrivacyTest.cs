using System.Collections.Concurrent;
using System.Diagnostics.Tracing;

namespace Studio.Game.Tests;

/// <summary>
/// Nothing leaves a player's machine: the game calls its own service, and nobody else. This runs alone, since it hears all that the process calls.
/// </summary>
[CollectionDefinition(nameof(PrivacyTest), DisableParallelization = true)]
[Collection(nameof(PrivacyTest))]
public sealed class PrivacyTest
{
    [Fact]
    public async Task A_first_session_with_all_its_adverts_calls_no_address_but_the_games_own_service()
    {
        using var calls = new Calls();
        using var game = new StartedGame();
        var hosts = new ConcurrentDictionary<string, int>();
        game.Answering = (request, send) =>
        {
            hosts.AddOrUpdate(request.RequestUri!.GetLeftPart(UriPartial.Authority), 1, (_, count) => count + 1);
            return send();
        };

        game.StartFirstMatch();
        game.WinMatch();
        game.Do(() => GameState.Player.PlayerStats.GamesPlayed = 12);
        game.GoHome();
        game.WaitForBanner();
        var video = game.Do(() => SpawnRewardedVideo.Watch("test"));
        game.Tap("RewardButton");
        game.WaitUntil(() => video.IsCompleted);
        Assert.True(await video);
        var advert = game.Do(() => InterstitialPlanner.ShowAdvert(new(new("test"), "test", KnownETs.InterstitialAdEtid)));
        game.WaitUntil(() => advert.IsCompleted);
        game.Do(() => Task.Run(() => throw new InvalidOperationException("Broken dice")).WrapErrors());
        game.Do(() => ServiceLocator.Analytics.LogRevenue("test", 0.99, 1));

        // What it has to report goes out, too.
        int before = hosts.Values.Sum();
        game.Run(130);
        game.WaitUntil(() => hosts.Values.Sum() > before);

        Assert.Equal(game.Do(() => GameApp.Current.Settings.ServiceAddress), Assert.Single(hosts.Keys));
        Assert.Empty(calls.Elsewhere);
    }

    /// <summary>Hears of every connection that this process opens, and of every name that it looks up.</summary>
    private sealed class Calls : EventListener
    {
        /// <summary>Read beforehand: to ask for it is an event, too.</summary>
        private static readonly string _host = System.Net.Dns.GetHostName();

        public ConcurrentBag<string> Elsewhere { get; } = [];

        protected override void OnEventSourceCreated(EventSource eventSource)
        {
            if (eventSource.Name is "System.Net.Sockets" or "System.Net.NameResolution")
            {
                EnableEvents(eventSource, EventLevel.Informational);
            }
        }

        protected override void OnEventWritten(EventWrittenEventArgs eventData)
        {
            if (eventData.EventName is "ConnectStart" or "ResolutionStart" && eventData.Payload?[0]?.ToString() is { } address && !IsHere(address))
            {
                Elsewhere.Add(address);
            }
        }

        /// <summary>A socket's address is told as its family, its size and its bytes. Whoever asks for this computer's own name tells none.</summary>
        private static bool IsHere(string address) =>
            address.Contains("127,0,0,", StringComparison.Ordinal) || address.Contains("0,0,0,1,0,0,0,0}", StringComparison.Ordinal)
            || address.StartsWith("127.", StringComparison.Ordinal) || address is "localhost" or "::1" or "" || address == _host;
    }
}
