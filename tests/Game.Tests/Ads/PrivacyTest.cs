using System.Collections.Concurrent;
using System.Diagnostics.Tracing;

namespace Studio.Game.Tests;

/// <summary>
/// No data leaves the player's machine: the game only connects to its own service. This test runs alone, because it monitors all connections of the
/// process.
/// </summary>
[CollectionDefinition(nameof(PrivacyTest), DisableParallelization = true)]
[Collection(nameof(PrivacyTest))]
public sealed class PrivacyTest
{
    [Fact]
    public async Task A_first_session_with_ads_connects_only_to_the_games_own_service()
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

        // Wait until analytics reports have been sent, too.
        int before = hosts.Values.Sum();
        game.Run(130);
        game.WaitUntil(() => hosts.Values.Sum() > before);

        Assert.Equal(game.Do(() => GameApp.Current.Settings.ServiceAddress), Assert.Single(hosts.Keys));
        Assert.Empty(calls.Elsewhere);
    }

    /// <summary>Records every connection that this process opens, and every host name that it resolves.</summary>
    private sealed class Calls : EventListener
    {
        /// <summary>Read in advance, because reading the name raises an event, too.</summary>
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

        /// <summary>
        /// Socket addresses are reported as family, size and bytes. The name is empty if the process resolves the name of its own machine.
        /// </summary>
        private static bool IsHere(string address) =>
            address.Contains("127,0,0,", StringComparison.Ordinal) || address.Contains("0,0,0,1,0,0,0,0}", StringComparison.Ordinal)
            || address.StartsWith("127.", StringComparison.Ordinal) || address is "localhost" or "::1" or "" || address == _host;
    }
}
