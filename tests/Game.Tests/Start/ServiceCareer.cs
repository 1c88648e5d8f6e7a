using System.Security.Cryptography;
using System.Text;
using Studio.Backend;

namespace Studio.Game.Tests;

/// <summary>Simulates a player with their own services, where all others are bots. Weeks take only a moment.</summary>
internal abstract class ServiceCareer : IAsyncDisposable
{
    private const string Key = "career";
    private const long Player = 500_000;

    private readonly HttpClient _client = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("career-").FullName;
    private RunningBackend _services = null!;
    private int _requests;

    protected Calendar Time { get; } = new();

    public async ValueTask DisposeAsync()
    {
        await _services.DisposeAsync();
        _client.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>Returns the gems in a prize, or 0 if there is none.</summary>
    protected static int CountGems(Dictionary<string, object?>? prize) =>
        (prize?.SafeGetDict("Rewards")?.SafeGetList("Grants")?[0] as Dictionary<string, object?>)?.SafeGetInt("grantAmount") ?? 0;

    /// <param name="setTime">Sets the clock before the player joins.</param>
    protected async Task Start(Action setTime)
    {
        _services = await BackendApp.Start(_folder, settings: ["--RequestSigningKey=" + Key, "--DeveloperActions=true"], time: Time);
        setTime();
        await Post("Init", ("Language", "en-US"), ("ClientMeta", "{}"), ("AllowBotsInLeagues", true));
    }

    /// <summary>Returns the running event of one of these types. Other events run at the same time, and their order depends on the date.</summary>
    protected async Task<Dictionary<string, object?>> FindRunning(params string[] types)
    {
        var events = (await Post("Init", ("Language", "en-US"), ("ClientMeta", "{}"))).SafeGetDict("EventInit")!.SafeGetDict("Catalog")!.SafeGetList("ActiveEvents")!;
        long now = Time.GetUtcNow().ToUnixTimeSeconds();
        return events.Cast<Dictionary<string, object?>>().First(timed =>
            types.Contains(timed.SafeGetString("TemplateName")) && timed.SafeGetLong("StartsOn") <= now && timed.SafeGetLong("EndsOn") > now);
    }

    /// <summary>Sends a request as the game does.</summary>
    protected async Task<Dictionary<string, object?>> Post(string action, params (string Key, object? Value)[] arguments)
    {
        // The previous session may have expired since the last request.
        var session = await ((Sessions)_services.Services.GetService(typeof(Sessions))!).Open(Player, Player);
        byte[] body = Encoding.UTF8.GetBytes(Json.Write(new Dictionary<string, object?>(arguments.Select(argument => KeyValuePair.Create(argument.Key, argument.Value)))
        {
            ["GameSessionToken"] = session.GameToken,
            ["UserSessionToken"] = session.UserToken,
            ["AppId"] = 107,
        }));
        string[] names = action.Split('/');
        string query = $"?Action={names[0]}{(names.Length > 1 ? $"&{names[0]}Action={names[1]}" : "")}&__cb={++_requests}";
        using var request = new HttpRequestMessage(HttpMethod.Post, _services.Address + "/Social" + query) { Content = new ByteArrayContent(body) };
        request.Headers.Add("Session-Id", Convert.ToHexString(MD5.HashData([.. body, .. Encoding.ASCII.GetBytes(":" + Key)])));
        using var answer = await _client.SendAsync(request);
        var read = Json.ReadObject(await answer.Content.ReadAsStringAsync())!;
        Assert.True(read.SafeGetBool("Successful"), action + " failed with " + read.SafeGetInt("ErrorCode"));
        return read;
    }
}
