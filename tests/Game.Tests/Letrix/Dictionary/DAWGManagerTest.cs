/*
 * Checks how DAWGManager picks a dictionary for a locale, what it does when the file cannot be
 * read, and how a saved word graph copes with damage. The constructor builds a four-word German
 * dictionary in memory, and tests write it, whole or spoiled, into a "Dictionaries" folder below
 * the app's data folder. A manager made without arguments needs no such file, while one given the
 * folder reads what the test put there. Errors collected by the game show whether loading failed.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class DAWGManagerTest : IDisposable
{
    private readonly PlayerGame _game = new();
    /// <summary>
    /// Field initializers run from top to bottom, so the game has been created before this one
    /// reads GameApp.Current.
    /// </summary>
    private readonly AssetFolder _data = new(Path.Combine(GameApp.Current.DataFolder, "packaged"));
    private readonly byte[] _dictionary;

    public DAWGManagerTest()
    {
        var stream = new MemoryStream();
        new[] { "haus", "häuser", "maus", "mäuse" }.ToDawg(word => word, _ => true).SaveTo(stream);
        _dictionary = stream.ToArray();
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("en-US", "apple", "äpfel")]
    [InlineData("en-GB", "apple", "äpfel")]
    [InlineData("de", "äpfel", "apple")]
    [InlineData("de-AT", "nicht", "apple")]
    [InlineData("fr", "fêter", "apple")]
    [InlineData("es", "niñez", "apple")]
    [InlineData("it", "apple", "pizze")]
    [InlineData(null, "apple", "pizze")]
    public void Words_are_checked_in_the_language_of_the_player_with_English_as_the_fallback(string? locale, string word, string noWord)
    {
        var manager = new DAWGManager();
        Assert.True(manager.IsWordValid(locale, word));
        // A manager that failed to load accepts any word, so the rejected word is what proves that
        // a real dictionary was used.
        Assert.False(manager.IsWordValid(locale, noWord));
        Assert.Empty(_game.Errors);
    }

    /// <summary>After a power loss, a phone may have files that are truncated or contain zeros.</summary>
    [Theory]
    [InlineData("truncated", "truncated")]
    [InlineData("all zeros", "a more recent version")]
    [InlineData("zeros in the middle", "damaged")]
    [InlineData("later version", "a more recent version")]
    [InlineData("gone", "dawg-de.bin")]
    public void An_unreadable_dictionary_is_logged_and_every_word_is_accepted(string state, string reason)
    {
        byte[]? bytes = state switch
        {
            "truncated" => _dictionary[..^5],
            "all zeros" => new byte[_dictionary.Length],
            "zeros in the middle" => [.. _dictionary[..30], .. new byte[30], .. _dictionary[60..]],
            "later version" => [0, 0, 0, 0, 3, .. _dictionary[5..]],
            _ => null,
        };
        // The folder is created even in the "gone" case, so that the file is the only thing
        // missing.
        string path = Path.Combine(Directory.CreateDirectory(Path.Combine(_data.Root, "Dictionaries")).FullName, "dawg-de.bin");
        if (bytes != null)
        {
            File.WriteAllBytes(path, bytes);
        }

        ServiceLocator.Preferences = new PlayerPreferencesManager { Locale = "de" };
        var manager = new DAWGManager(_data);
        manager.Init();
        Assert.True(manager.IsWordValid("de", "haus"));
        Assert.Empty(manager.GetWordsWithPrefix("de", "h"));
        // Exactly one error may be logged for Init() and the two lookups together, so a failed
        // load must not be reported again on later use.
        Assert.Contains(reason, Assert.Single(_game.Errors));
    }

    /// <summary>Reading a damaged file must always finish, and report an error if it fails.</summary>
    [Fact]
    public void Loading_a_damaged_dictionary_never_hangs_or_crashes()
    {
        var random = new Random(3);
        for (int place = 0; place < _dictionary.Length; place++)
        {
            byte[] damaged = [.. _dictionary];
            damaged[place] = (byte)random.Next(256);
            try
            {
                // The lookup follows links that may be damaged, and no result can exceed the six
                // letters of "häuser".
                Assert.InRange(Dawg<bool>.Load(new MemoryStream(damaged)).GetLongestCommonPrefixLength("häuser"), 0, 6);
            }
            catch (Exception e) when (e is IOException or InvalidDataException)
            {
            }

            // Unlike a changed byte, a missing end must always be noticed, from the empty file at
            // place 0 up to a file that lacks just its last byte.
            Assert.ThrowsAny<IOException>(() => Dawg<bool>.Load(new MemoryStream(_dictionary[..place])));
        }
    }

    [Fact]
    public void Words_with_a_given_prefix_are_returned_in_alphabetical_order()
    {
        Directory.CreateDirectory(Path.Combine(_data.Root, "Dictionaries"));
        File.WriteAllBytes(Path.Combine(_data.Root, "Dictionaries", "dawg.bin"), _dictionary);
        // Init() is not called here, so the lookup itself has to load the file.
        Assert.Equal(["maus", "mäuse"], new DAWGManager(_data).GetWordsWithPrefix("en-GB", "m").Select(match => match.Word));
    }
}
