using System.Collections.Concurrent;

namespace Studio.Game;

/// <summary>Links that the services inside this very game can't mail. They come on any thread.</summary>
public sealed class OwnMail
{
    private const double LongestWait = 3;
    private const double Step = 0.1;
    private readonly ConcurrentDictionary<string, string> _links = new(StringComparer.OrdinalIgnoreCase);

    public void Add(string email, string link) => _links[email] = link;

    /// <summary>Takes the link for an address. Nobody makes one for an address without an account: it is null then.</summary>
    public async Task<string?> Wait(string email)
    {
        for (double waited = 0; waited < LongestWait; waited += Step)
        {
            if (_links.TryRemove(email, out string? link))
            {
                return link;
            }

            await GameApp.Current.Waits.Seconds(Step);
        }

        return null;
    }
}
