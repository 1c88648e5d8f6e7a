/*
 * Checks which screen names and avatars the services accept, and in what form they are stored. The
 * tests change a profile through the game's own UpdateScreenName, which sends name and avatar
 * together. The first test then reads the result from a second game, while the other walks one
 * player through a series of refusals up to an accepted change.
 */
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class ScreenNameTest(TestBackend backend) : IClassFixture<TestBackend>
{
    /// <summary>
    /// Code 0 means accepted, and a null as the last value means that the old name must remain.
    /// Cleaning comes before checking: "&lt;&lt;A&gt;&gt;" shrinks to one letter and is too short,
    /// and an invisible character can't split a profane word. The long name has 31 characters. Of
    /// the seven accents one merges with the e and two more are kept.
    /// </summary>
    [Theory]
    [InlineData("Ana", 0, "Ana")]
    [InlineData("  Ana <size=400>\n", 0, "Ana size=400")]
    [InlineData("<<A>>", SocialErrorCodes.ScreennameTooShort, null)]
    [InlineData("This name is longer than thirty", SocialErrorCodes.ScreennameTooLong, null)]
    [InlineData("Big SHITHEAD", SocialErrorCodes.ScreennameProfane, null)]
    [InlineData("Yasushita", 0, "Yasushita")]
    [InlineData("Shital Hurrell", 0, "Shital Hurrell")]
    [InlineData("Pornchai", 0, "Pornchai")]
    [InlineData("\u200B\u3164\u00AD\u2060", SocialErrorCodes.ScreennameTooShort, null)]
    [InlineData("\uFDFD\uFDFD\uFDFD\uFDFD", SocialErrorCodes.ScreennameTooShort, null)]
    [InlineData("Ana\\nwins", 0, "Ananwins")]
    [InlineData("Zoe\u0301\u0301\u0301\u0301\u0301\u0301\u0301", 0, "Zo\u00E9\u0301\u0301")]
    [InlineData("Юля 유리 百合 🎲", 0, "Юля 유리 百合 🎲")]
    [InlineData("SHI\u200BTHEAD", SocialErrorCodes.ScreennameProfane, null)]
    public async Task Screen_names_are_cleaned_up_and_invalid_ones_are_refused(string name, int code, string? seen)
    {
        using var ana = new TestGame(backend.Address);
        await ana.Identify();
        await ana.EnterSocial();
        // The profile from before the attempt supplies the expected name and avatar if the change
        // is refused.
        var old = ana.Social.Profiles.Me!;
        var result = await ana.Do(() => ana.Social.UpdateScreenName(name, "Avatar:owl"));
        Assert.Equal((code == 0, code), (result.Successful, result.ErrorCode));

        // A second game has to load the profile from the services, so this checks what was stored
        // and not what Ana's game remembers.
        using var ben = new TestGame(backend.Address);
        await ben.Identify();
        await ben.EnterSocial();
        var profile = (await ben.Do(() => ben.Social.Profiles.LoadPlayerProfiles([old.PlayerId])))[old.PlayerId];
        // Name and avatar are accepted or refused together: a bad name must not let the owl
        // through.
        Assert.Equal((seen ?? old.ScreenNameWithoutSuffix, code == 0 ? "owl" : old.CannedAvatarIcon), (profile.ScreenNameWithoutSuffix, profile.CannedAvatarIcon));
        Assert.Equal(profile.ScreenName, ana.Social.Profiles.Me!.ScreenName);
    }

    [Fact]
    public async Task Unknown_avatars_and_pictures_from_unknown_hosts_are_refused()
    {
        using var ana = new TestGame(backend.Address);
        await ana.Identify();
        await ana.EnterSocial();
        Assert.False((await ana.Do(() => ana.Social.UpdateScreenName("Ana", "https://example.com/tracker.png"))).Successful);

        // A picture from another network must be the player's own, and be on a known host.
        const string picture = "https://lh3.googleusercontent.com/a/ana.png";
        // Makes the picture the player's own, so only its unknown host is left as a reason to
        // refuse it.
        await ana.Do(() => ana.Social.UpdatePrivateProfile("Ana", "https://example.com/tracker.png"));
        Assert.False((await ana.Do(() => ana.Social.UpdateScreenName("Ana", "https://example.com/tracker.png"))).Successful);
        // Now the reverse: the host is known, but the private profile still holds the other
        // picture.
        Assert.False((await ana.Do(() => ana.Social.UpdateScreenName("Ana", picture))).Successful);
        await ana.Do(() => ana.Social.UpdatePrivateProfile("Ana", picture));
        // Both conditions are met at last. The address is taken from the player's own profile,
        // where the private update has put it.
        Assert.Equal(picture, (await ana.Do(() => ana.Social.UpdateScreenName(ana.Social.Profiles.Me!.ScreenNameWithoutSuffix, ana.Social.Profiles.Me.CustomAvatarUrl))).Me?.AvatarUrl);

        // Changing only the avatar doesn't count as a new name.
        var me = ana.Social.Profiles.Me!;
        Assert.Equal(me.ScreenName, (await ana.Do(() => ana.Social.UpdateScreenName(me.ScreenNameWithoutSuffix, "Avatar:owl"))).Me?.ScreenName);
        // The new name is still allowed, so neither the refused attempts nor the avatar changes
        // have used up the choice of a name.
        Assert.True((await ana.Do(() => ana.Social.UpdateScreenName("Anabel", ""))).Successful);
    }
}
