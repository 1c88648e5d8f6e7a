using System.Security.Cryptography;
using System.Text;
using Studio.Backend;

namespace Studio.Game.Tests;

/// <summary>One player in services of their own, alone with the bots, who plays for weeks in a moment.</summary>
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

    /// <summary>How many gems a prize holds, if there is one.</summary>
    protected static int CountGems(Dictionary<string, object?>? prize) =>
        (prize?.SafeGetDict("Rewards")?.SafeGetList("Grants")?[0] as Dictionary<string, object?>)?.SafeGetInt("grantAmount") ?? 0;

    /// <param name="setTime">The player comes then.</param>
    protected async Task Start(Action setTime)
    {
        _services = await BackendApp.Start(_folder, settings: ["--RequestSigningKey=" + Key, "--DeveloperActions=true"], time: Time);
        setTime();
        await Post("Init", ("Language", "en-US"), ("ClientMeta", "{}"), ("AllowBotsInLeagues", true));
    }

    /// <summary>The event of one of these types that is on now. Others run beside it, and which of them began first depends on the day.</summary>
    protected async Task<Dictionary<string, object?>> FindRunning(params string[] types)
    {
        var events = (await Post("Init", ("Language", "en-US"), ("ClientMeta", "{}"))).SafeGetDict("EventInit")!.SafeGetDict("Catalog")!.SafeGetList("ActiveEvents")!;
        long now = Time.GetUtcNow().ToUnixTimeSeconds();
        return events.Cast<Dictionary<string, object?>>().First(timed =>
            types.Contains(timed.SafeGetString("TemplateName")) && timed.SafeGetLong("StartsOn") <= now && timed.SafeGetLong("EndsOn") > now);
    }

    /// <summary>Asks as a game does.</summary>
    protected async Task<Dictionary<string, object?>> Post(string action, params (string Key, object? Value)[] arguments)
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
        string query = $"?Action={names[0]}{(names.Length > 1 ? $"&{names[0]}Action={names[1]}" : "")}&__cb={++_requests}";
        using var request = new HttpRequestMessage(HttpMethod.Post, _services.Address + "/Social" + query) { Content = new ByteArrayContent(body) };
        request.Headers.Add("Session-Id", Convert.ToHexString(MD5.HashData([.. body, .. Encoding.ASCII.GetBytes(":" + Key)])));
        using var answer = await _client.SendAsync(request);
        var read = Json.ReadObject(await answer.Content.ReadAsStringAsync())!;
        Assert.True(read.SafeGetBool("Successful"), action + " failed with " + read.SafeGetInt("ErrorCode"));
        return read;
    }
}
