/*
 * Wraps the network user found under "FacebookSettings", and holds null if the data has no such
 * dictionary.
 */
namespace Studio.Game;

/// <summary>The player's accounts in other networks.</summary>
public sealed class SocialNetworkSettings
{
    public FacebookUser? Facebook { get; set; }

    public static SocialNetworkSettings Parse(Dictionary<string, object?> raw) =>
        new() { Facebook = raw.SafeGetDict("FacebookSettings") is { } user ? FacebookUser.Parse(user) : null };
}
