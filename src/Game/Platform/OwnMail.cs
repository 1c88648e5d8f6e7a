using System.Collections.Concurrent;

namespace Studio.Game;

/// <summary>Holds password reset links when the services run inside the game and can't send mail. Thread-safe.</summary>
public sealed class OwnMail
{
    private const double LongestWait = 3;
    private const double Step = 0.1;
    private readonly ConcurrentDictionary<string, string> _links = new(StringComparer.OrdinalIgnoreCase);

    public void Add(string email, string link) => _links[email] = link;

    /// <summary>
    /// Waits for the link for an email address and removes it. Returns null after a timeout, because no link is created if there is no account with
    /// this address.
    /// </summary>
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
