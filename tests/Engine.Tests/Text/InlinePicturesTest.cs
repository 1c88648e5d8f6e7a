namespace Studio.Engine.Tests;

public class InlinePicturesTest
{
    [Theory]
    [InlineData("🔥", "icons/fire")]
    [InlineData("❤️", "icons/heart")]
    [InlineData("👍🏽", "icons/thumbs-up")]
    [InlineData("👩🏿", "avatars/woman-dark")]
    [InlineData("🧑‍🚀", "avatars/astronaut")]
    [InlineData("👨‍👩‍👧", "avatars/man")]
    [InlineData("🇩🇪", "flags/de")]
    [InlineData("🍕", "icons/question")]
    [InlineData("a", null)]
    [InlineData("漢", null)]
    [InlineData("𠮷", null)]
    public void Emoji_have_pictures(string letter, string? picture) => Assert.Equal(picture, TextSamples.Fonts.Pictures!.OfEmoji(letter)?.Name);

    [Fact]
    public void The_list_of_emoji_names_only_pictures_that_exist()
    {
        string file = Path.Combine(AssetFolder.Default.Root, "UI", "Emoji.txt");
        var names = File.ReadLines(file).Where(line => !line.StartsWith('#')).Select(line => line.Split(' ')[0]);
        Assert.DoesNotContain(names, name => AssetFolder.Default.Find(name, ".webp") is null);
    }

    [Theory]
    [InlineData("../assets/icons/coin")]
    [InlineData("/icons/coin")]
    [InlineData("\\\\host\\share\\coin")]
    public void Names_that_lead_out_of_the_assets_are_not_followed(string name)
    {
        using var app = new EngineApp(new HeadlessHost());
        Assert.Null(TextSamples.Fonts.Pictures!.Find(name));
        Assert.Empty(app.Log.Errors);
    }

    [Fact]
    public void Named_pictures_take_room_and_unknown_ones_none()
    {
        using var app = new EngineApp(new HeadlessHost());
        app.Log.ToConsole = false;
        Assert.Equal(40 * 1.15f, TextSamples.WidthOf("<sprite name=\"icons/coin\">"), 0.01f);
        Assert.Equal(0, TextSamples.WidthOf("<sprite name=\"icons/no-such-thing\">"));
        Assert.Contains("icons/no-such-thing", Assert.Single(app.Log.Errors));
    }
}
