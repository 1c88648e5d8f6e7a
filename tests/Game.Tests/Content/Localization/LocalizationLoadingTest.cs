/*
 * Follows the text package from the web server to the cached file in the data folder and into the
 * localization manager. Publish announces a version of the asset, Start runs the two loading steps
 * as at a game start, and the fake server records each requested path in Asked. The tests damage
 * or swap the cached file or the server's answer between starts, then check the visible text and
 * the requests.
 */
using Google.Protobuf;

namespace Studio.Game.Tests;

public sealed class LocalizationLoadingTest : IDisposable
{
    private const string Asset = "CompiledLocalization/Localization-en-US.bin";
    /// <summary>
    /// The request path carries the platform and the version, with 1.0.2 written as 1.0.002. The
    /// name hides System.IO.Path inside this class, so the file calls below spell that one out.
    /// </summary>
    private const string Path = "/Assets/prod/android/Localization/CompiledLocalization/Localization-en-US-1.0.002-android.bin";
    private readonly GameApp _app = new();
    private readonly ContentWeb _web;

    public LocalizationLoadingTest()
    {
        _web = new ContentWeb();
        _web.Files[Path] = new LocalizationSet
        {
            Locale = "en-US",
            Sheets = { ["General"] = new LocalizationSheetSet { Phrases = { ["play"] = "Play!" } } },
        }.ToByteArray();
    }

    public void Dispose() => _app.Dispose();

    [Fact]
    public async Task The_text_package_is_downloaded_once_and_reused_at_the_next_start()
    {
        await _web.Publish((Asset, "1.0.2"));
        await Start();
        Assert.Equal("Play!", Loc.alize("play"));
        Assert.True(ServiceLocator.LocalizationManager.IsFullyLoaded);

        // Only the early step runs here, so the text has to come from the file cached by the first
        // start.
        await ServiceLocator.LocalizationManager.EarlyInit(_app.DataFolder);
        Assert.Equal("Play!", Loc.alize("play"));
        Assert.Equal([Path], _web.Asked);

        // The text package of an older version lacks texts that are new in this one.
        Assert.Equal("No connection", Loc.alize(LocalizationSheet.System, "no_connection_header"));
        // A text found only in the built-in fallback does not count as an existing key.
        Assert.False(Loc.HasKey(LocalizationSheet.System, "no_connection_header"));
    }

    [Fact]
    public async Task A_damaged_text_package_is_downloaded_again_and_never_used()
    {
        await _web.Publish((Asset, "1.0.2"));
        await Start();
        // Cutting off the last two bytes leaves a cached file that is present but incomplete.
        File.WriteAllBytes(System.IO.Path.Combine(_app.DataFolder, "LocData-en-US.bin"), _web.Files[Path][..^2]);
        await Start();
        Assert.Equal("Play!", Loc.alize("play"));
        Assert.Equal([Path, Path], _web.Asked);

        // From here on no usable package is on offer: the old path answers with HTML, and nothing
        // is served for 1.0.3.
        _web.Files[Path] = "<html>"u8.ToArray();
        await _web.Publish((Asset, "1.0.3"));
        await Start();
        Assert.NotNull(((LocalizationManager)ServiceLocator.LocalizationManager).FullPackage);
    }

    /// <summary>
    /// Null means that the server has no such file. An empty answer needs its own row because zero
    /// bytes are a valid protobuf message with default values, so parsing alone does not reject it.
    /// The last row is well formed but in German.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("<html>")]
    [InlineData("")]
    [InlineData("de")]
    public async Task Only_a_complete_text_package_in_the_right_language_replaces_the_old_one(string? answer)
    {
        await _web.Publish((Asset, "1.0.2"));
        await Start();
        const string Newer = "/Assets/prod/android/Localization/CompiledLocalization/Localization-en-US-1.0.003-android.bin";
        if (answer != null)
        {
            _web.Files[Newer] = answer == "de" ? new LocalizationSet { Locale = "de" }.ToByteArray() : System.Text.Encoding.UTF8.GetBytes(answer);
        }

        await _web.Publish((Asset, "1.0.3"));
        await Start();
        Assert.Equal("Play!", Loc.alize("play"));

        // Once the server has a proper file, the next start must ask for the newer version again,
        // so the earlier failure was not remembered as final.
        _web.Files[Newer] = _web.Files[Path];
        await Start();
        Assert.Equal([Newer], _web.Asked[^1..]);
        await Start();
        Assert.Equal("Play!", Loc.alize("play"));
    }

    [Fact]
    public async Task A_cached_text_package_in_the_wrong_language_is_downloaded_again()
    {
        await _web.Publish((Asset, "1.0.2"));
        await Start();
        // This file parses without error, so only a check of its locale can reveal that it is
        // wrong.
        File.WriteAllBytes(System.IO.Path.Combine(_app.DataFolder, "LocData-en-US.bin"), new LocalizationSet { Locale = "de" }.ToByteArray());
        await Start();
        Assert.Equal("Play!", Loc.alize("play"));
        Assert.Equal([Path, Path], _web.Asked);
    }

    /// <summary>
    /// Runs both loading steps in their required order on the same manager. Init has to succeed
    /// even when the download fails, as long as an older package can be used.
    /// </summary>
    private async Task Start()
    {
        await ServiceLocator.LocalizationManager.EarlyInit(_app.DataFolder);
        Assert.True(await ContentWeb.Finish(ServiceLocator.LocalizationManager.Init()));
    }
}
