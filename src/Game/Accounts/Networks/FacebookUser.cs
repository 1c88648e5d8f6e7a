/*
 * Holds what another network reports about the player, filled by Parse from a dictionary and not
 * changeable from outside afterwards.
 */
namespace Studio.Game;

/// <summary>The player's user data in another network.</summary>
public sealed class FacebookUser
{
    public long FacebookId { get; private init; }

    public string FirstName { get; private init; } = "";

    public string LastName { get; private init; } = "";

    public string Email { get; private init; } = "";

    public string Birthday { get; private init; } = "";

    public string ProfilePicUrl { get; private init; } = "";

    public string TokenForBusiness { get; private init; } = "";

    /// <summary>
    /// The init accessors are private, so this is where the fields get their values; a new property
    /// keeps its default until it is also read here.
    /// </summary>
    public static FacebookUser Parse(Dictionary<string, object?> raw) => new()
    {
        FacebookId = raw.SafeGetLong("FacebookId"),
        FirstName = raw.SafeGetString("FirstName"),
        LastName = raw.SafeGetString("LastName"),
        Email = raw.SafeGetString("Email"),
        Birthday = raw.SafeGetString("Birthday"),
        ProfilePicUrl = raw.SafeGetString("ProfilePicUrl"),
        TokenForBusiness = raw.SafeGetString("TokenForBusiness"),
    };
}
