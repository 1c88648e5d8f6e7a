/*
 * Feeds hand-made profile data to PlayerProfile.Parse inside a ScreenGame and compares the cleaned
 * values with the expected ones.
 */
namespace Studio.Game.Tests;

/// <summary>The games of other players can send any data in a profile, so it is cleaned up before it is shown.</summary>
public sealed class PlayerProfileTest
{
    [Theory]
    [InlineData("﷽﷽﷽﷽#12", "Player#12")]
    [InlineData("Ana\nLopez", "AnaLopez")]
    [InlineData("<size=900>Ana\\nLopez", "size=900>AnanLopez")]
    [InlineData("Z\u0301\u0301\u0301\u0301\u0301\u0301oe", "Z\u0301\u0301oe")]
    [InlineData("عمر الشريف", "عمر الشريف")]
    [InlineData("🎲 José #1", "🎲 José #1")]
    public void Unreadable_characters_are_removed_from_player_names(string name, string shown)
    {
        using var game = new ScreenGame();
        // The id is 5, so the 12 in "Player#12" comes from the sent name: the signs before it are
        // removed and "Player" takes their place.
        Assert.Equal(shown, game.Do(() => PlayerProfile.Parse(new() { ["PlayerId"] = 5L, ["ScreenName"] = name })!.ScreenName));
    }

    [Fact]
    public void Out_of_range_numbers_in_a_profile_are_clamped()
    {
        using var game = new ScreenGame();
        var profile = game.Do(() => PlayerProfile.Parse(new()
        {
            ["PlayerId"] = 5L,
            ["Level"] = -7L,
            ["ClientTrustedMeta"] = """{"XpLevel":-5000000000,"MatchStats":"{\"gamesPlayed\":2147483648,\"highestScore\":-1}"}""",
        })!);
        // XpLevel and the statistics are sent as nested JSON text, so they are only checked after
        // this call.
        game.Do(() => profile.ParseIfNecessary());
        // The level -7 becomes -1, and 2147483648 games, one more than an int holds, become
        // 99,999,999.
        Assert.Equal((-1, 1, 99_999_999, 0), (profile.Level, profile.XpLevel, profile.PlayerStatistics!.GamesPlayed, profile.PlayerStatistics.HighestScore));
    }
}
