/*
 * Checks the length of a name locally, then sends it with the avatar to the services behind a
 * loading screen. Failures come back as localized text, and success as null.
 */
namespace Studio.Game;

/// <summary>Checks and saves the player's name.</summary>
public static class ScreenNames
{
    private const int MinLength = 3;
    private const int MaxLength = 30;

    /// <summary>Saves the player's name and avatar. Returns null, or the error message for the player.</summary>
    /// <param name="name">Surrounding spaces are ignored.</param>
    /// <param name="avatar">Empty to keep the current avatar.</param>
    public static async Task<string?> Save(string name, string avatar = "")
    {
        name = name.Trim();
        // Both limits are allowed: after trimming, 3 and 30 characters pass, while 2 and 31 are
        // rejected without a request.
        if (name.Length is < MinLength or > MaxLength)
        {
            return Loc.alize(name.Length < MinLength ? "screen_name_too_short" : "screen_name_too_long");
        }

        // Read before the update, because the comparison below needs the old name.
        string before = ServiceLocator.Social.Profiles.Me?.ScreenName ?? "";
        var result = await LoadingScreen.During(
            Loc.alize("screen_name_loading_title"), () => ServiceLocator.Social.UpdateScreenName(name, avatar), Loc.alize("screen_name_loading_body"));
        // Explains the tag only if the full name changed, for example from "Ann" to "Ann#12", so
        // saving just a new avatar stays quiet.
        if (result.Successful && ServiceLocator.Social.Profiles.Me is { ScreenNameSuffix: { Length: > 0 } number } me && me.ScreenName != before)
        {
            await AlertDialog.Display(
                Loc.alize("screen_name_shared_title", "name", me.ScreenNameWithoutSuffix), Loc.alize("screen_name_shared_body", "number", number), systemLayer: true);
        }

        // The length codes reuse the texts of the local check, and unlisted codes get a general
        // message.
        return result.Successful ? null : Loc.alize(result.ErrorCode switch
        {
            SocialErrorCodes.ScreennameTooShort => "screen_name_too_short",
            SocialErrorCodes.ScreennameProfane => "screen_name_profane",
            SocialErrorCodes.ScreennameTaken => "screen_name_taken",
            SocialErrorCodes.ScreennameTooFrequent => "screen_name_too_frequent",
            SocialErrorCodes.ScreennameTooLong => "screen_name_too_long",
            _ => "screen_name_unknown_error",
        });
    }
}
