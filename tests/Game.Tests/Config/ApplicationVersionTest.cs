/*
 * Checks how version texts are parsed, padded and compared, and how the environment file supplies
 * them. The first two tests need only ApplicationVersion. The third creates a GameApp, calls
 * Environment.Load and then reads the result from the static Environment.Current.
 */
namespace Studio.Game.Tests;

public class ApplicationVersionTest
{
    [Theory]
    [InlineData("1.4.7", "1.4.007", true)]
    [InlineData("1.4.12", "1.4.012", true)]
    [InlineData("2.0.1234", "2.0.1234", true)]
    [InlineData(" 1.2.3.4", "1.2.003", true)]
    [InlineData("1.2", "0.0.000", false)]
    [InlineData("1.x.3", "0.0.000", false)]
    [InlineData(null, "0.0.000", false)]
    public void Version_numbers_are_parsed_and_formatted(string? text, string expected, bool isValid)
    {
        var version = ApplicationVersion.Parse(text);
        Assert.Equal((expected, isValid), (version.ToVersionString(), version.IsValid));
    }

    [Fact]
    public void Versions_are_ordered_by_number_not_by_text()
    {
        // The second numbers decide: 10 is greater than 9, although as text "1.10.0" sorts before
        // "1.9.99".
        var version = ApplicationVersion.Parse("1.10.0");
        Assert.True(version.IsAfter(ApplicationVersion.Parse("1.9.99")));
        Assert.True(version.IsAtleast("1.10.0") && version.IsAtleast("no version"));
        Assert.False(version.IsAfter(version) || version.IsAtleast("2.0.0"));
        Assert.True(version.IsExactly(version.Clone()));
    }

    [Fact]
    public void The_environment_file_provides_the_version_and_build_date()
    {
        using var app = new GameApp();
        // The value of built_on ends at its second equals sign. The later "version = 9.9.9", with
        // spaces around the sign, doesn't replace 1.4.12, and the bare word "other" is tolerated,
        // whereas a bare "version" throws.
        Environment.Load("version=1.4.12\r\nbuilt_on=2024-05-01 10:00=x\n\nqd_version=7.3\nversion = 9.9.9\nother\n");
        var environment = Environment.Current;
        Assert.Equal(("1.4.012", "2024-05-01 10:00", "7.3"), (environment.AppVersion.ToVersionString(), environment.BuiltOnString, environment.QuandrelVersion));
        Assert.Throws<FormatException>(() => Environment.Load("version"));
        Environment.Load();
        Assert.True(Environment.Current.AppVersion.IsValid);
    }
}
