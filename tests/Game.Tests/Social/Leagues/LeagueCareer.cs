/*
 * Drives a real backend over HTTP through whole league seasons without waiting for them. Begin
 * must come first: it starts the services on a Calendar and a temporary folder, moves to a fresh
 * season and registers the player. Play then adds points, jumps past the season's end, and reads
 * and claims the reward. Both go through Post, which opens a session, signs the request and fails
 * the test if the service refuses it. Seasons pass only because GoToNextSeason changes the clock
 * that the services share.
 */
using System.Security.Cryptography;
using System.Text;
using Studio.Backend;

namespace Studio.Game.Tests;

/// <summary>One player in the services' own leagues, alone with the bots, who plays a season in a moment.</summary>
internal sealed class LeagueCareer(TimeSpan late) : IAsyncDisposable
{
    private const string Key = "career";
    /// <summary>
    /// Post opens its sessions for this id.
    /// </summary>
    private const long Player = 500_000;

    /// <summary>
    /// Six hours before the start of Calendar's rounds, so seasons turn at midnight UTC between
    /// Sunday and Monday.
    /// </summary>
    private static readonly DateTimeOffset _firstSeason = DateTimeOffset.FromUnixTimeSeconds(1_704_067_200);
    private static readonly TimeSpan _week = TimeSpan.FromDays(7);

    private readonly Calendar _time = new();
    private readonly HttpClient _client = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("league-").FullName;
    /// <summary>
    /// Only Begin sets this, so an instance made by the constructor alone can neither post nor be
    /// disposed.
    /// </summary>
    private RunningBackend _services = null!;
    private int _requests;

    /// <summary>The tier that the player is in.</summary>
    public string Tier { get; private set; } = "Beginner1";

    /// <param name="seed">Other ones meet other bots.</param>
    public static async Task<LeagueCareer> Begin(int seed)
    {
        // The seed becomes minutes after the season's start: seed 5 arrives 65 minutes in.
        var career = new LeagueCareer(TimeSpan.FromMinutes(60 + seed));
        career._services = await BackendApp.Start(career._folder, settings: ["--RequestSigningKey=" + Key, "--DeveloperActions=true"], time: career._time);
        career.GoToNextSeason();
        await career.Post("Init", ("Language", "en-US"), ("ClientMeta", "{}"), ("AllowBotsInLeagues", true));
        await career.Post("League/Register");
        return career;
    }

    /// <summary>Earns so many points in a season; gives the place, counted from 0, and the prize in gems.</summary>
    public async Task<(int Place, int Gems)> Play(int points)
    {
        await Post("League/IncrementScore", ("Amount", points));
        GoToNextSeason();
        var me = await Post("League/Refresh");
        // Single throws unless exactly one reward is listed.
        var result = (Dictionary<string, object?>)me.SafeGetList("LeagueRewards")!.Single()!;
        Tier = me.SafeGetString("CurrentLeague");
        await Post("League/ClaimRewards", ("Season", result.SafeGetLong("Season")));
        // A missing step on this path gives null, which is returned as a prize of 0.
        var prize = result.SafeGetDict("RewardTier")?.SafeGetDict("Rewards")?.SafeGetList("Grants")?[0] as Dictionary<string, object?>;
        return (result.SafeGetInt("Position"), prize?.SafeGetInt("grantAmount") ?? 0);
    }

    public async ValueTask DisposeAsync()
    {
        // The services stop before the folder that they were started on is deleted.
        await _services.DisposeAsync();
        _client.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>A while after it has begun.</summary>
    private void GoToNextSeason()
    {
        var now = _time.GetUtcNow();
        // Floor plus one gives the next start after now: 10.3 weeks after the first season leads
        // to week 11, plus the delay. Exactly on a start, it goes a whole week further.
        _time.Ahead += _firstSeason + (_week * (Math.Floor((now - _firstSeason) / _week) + 1)) + late - now;
    }

    /// <summary>Asks as a game does, and gives the player's profile.</summary>
    private async Task<Dictionary<string, object?>> Post(string action, params (string Key, object? Value)[] arguments)
    {
        // The last session has ended in the meantime.
        var session = await ((Sessions)_services.Services.GetService(typeof(Sessions))!).Open(Player, Player);
        byte[] body = Encoding.UTF8.GetBytes(Json.Write(new Dictionary<string, object?>(arguments.Select(argument => KeyValuePair.Create(argument.Key, argument.Value)))
        {
            ["GameSessionToken"] = session.GameToken,
            ["UserSessionToken"] = session.UserToken,
            ["AppId"] = 107,
        }));
        string[] names = action.Split('/');
        // "League/Register" becomes Action=League&LeagueAction=Register, while "Init" has no
        // second part. The counter makes each query different.
        string query = $"?Action={names[0]}{(names.Length > 1 ? "&LeagueAction=" + names[1] : "")}&__cb={++_requests}";
        using var request = new HttpRequestMessage(HttpMethod.Post, _services.Address + "/Social" + query) { Content = new ByteArrayContent(body) };
        // The hash covers the very bytes that are sent, followed by a colon and the key that Begin
        // gave the services, so the body must not be written anew after this.
        request.Headers.Add("Session-Id", Convert.ToHexString(MD5.HashData([.. body, .. Encoding.ASCII.GetBytes(":" + Key)])));
        using var answer = await _client.SendAsync(request);
        var read = Json.ReadObject(await answer.Content.ReadAsStringAsync())!;
        Assert.True(read.SafeGetBool("Successful"), action + " failed with " + read.SafeGetInt("ErrorCode"));
        return read.SafeGetDict("Player") ?? [];
    }
}
