using System.Text.Json;

namespace Studio.Backend.Tests;

/// <summary>Records which keys the services' responses contain, and which of them a game reads.</summary>
internal sealed class ReadKeys() : DelegatingHandler(new SocketsHttpHandler { UseCookies = false }), IEqualityComparer<string>
{
    /// <summary>Objects that are used as maps. Like keys that are numbers, their keys are data, and the game iterates over them.</summary>
    private static readonly HashSet<string> _maps = ["Formats", "MatchData", "Scores", "TeamRequestConfiguration", "Types", "Queries", "Urls"];

    private readonly HashSet<string> _told = [];
    private readonly HashSet<string> _read = [];

    /// <summary>Returns the keys that haven't been read since the last call.</summary>
    public List<string> TakeMissed()
    {
        lock (_told)
        {
            var missed = _told.Except(_read).Order().ToList();
            _told.Clear();
            _read.Clear();
            return missed;
        }
    }

    /// <summary>
    /// Used by dictionaries with the response's keys. While a key is being added, it is never equal to another one, so only lookups count as reading.
    /// </summary>
    public bool Equals(string? x, string? y)
    {
        if (x != y)
        {
            return false;
        }

        lock (_told)
        {
            _read.Add(x!);
        }

        return true;
    }

    public int GetHashCode(string obj) => obj.GetHashCode();

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var answer = await base.SendAsync(request, cancellationToken);
        if (answer.Content.Headers.ContentType?.MediaType == "application/json")
        {
            await answer.Content.LoadIntoBufferAsync(cancellationToken);
            lock (_told)
            {
                Note(JsonSerializer.Deserialize<JsonElement>(answer.Content.ReadAsStream(cancellationToken)), isMap: false);
            }

            answer.Content.ReadAsStream(cancellationToken).Position = 0;
        }

        return answer;
    }

    private void Note(JsonElement value, bool isMap)
    {
        if (value.ValueKind == JsonValueKind.Array)
        {
            foreach (var item in value.EnumerateArray())
            {
                Note(item, isMap: false);
            }
        }
        else if (value.ValueKind == JsonValueKind.Object)
        {
            foreach (var member in value.EnumerateObject())
            {
                if (!isMap && !long.TryParse(member.Name, out _))
                {
                    _told.Add(member.Name);
                }

                Note(member.Value, !isMap && _maps.Contains(member.Name));
            }
        }
    }
}
