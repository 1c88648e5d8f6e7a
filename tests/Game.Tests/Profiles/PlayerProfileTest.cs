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
    public void Names_are_shown_by_letters_that_can_be_read(string name, string shown)
    {
        using var game = new ScreenGame();
        Assert.Equal(shown, game.Do(() => PlayerProfile.Parse(new() { ["PlayerId"] = 5L, ["ScreenName"] = name })!.ScreenName));
    }

    [Fact]
    public void Figures_stay_in_their_range()
    {
        using var game = new ScreenGame();
        var profile = game.Do(() => PlayerProfile.Parse(new()
        {
            ["PlayerId"] = 5L,
            ["Level"] = -7L,
            ["ClientTrustedMeta"] = """{"XpLevel":-5000000000,"MatchStats":"{\"gamesPlayed\":2147483648,\"highestScore\":-1}"}""",
        })!);
        game.Do(() => profile.ParseIfNecessary());
        Assert.Equal((-1, 1, 99_999_999, 0), (profile.Level, profile.XpLevel, profile.PlayerStatistics!.GamesPlayed, profile.PlayerStatistics.HighestScore));
    }
}
