/*
 * Checks which saved-game folder belongs to a server address when services move, share a machine
 * or cannot be reached. The dictionary _web plays the network: a missing address does not answer,
 * an empty string answers without an id, and other text is the id. Play finds the folder for an
 * address and leaves an identity file there, as a game that was really played would. Know builds a
 * new KnownServices for every call, so whatever a later call knows about earlier ones has to come
 * from the files below _root.
 */
namespace Studio.Game.Tests;

public sealed class KnownServicesTest : IDisposable
{
    private const string Id = "0123456789abcdef";
    /// <summary>
    /// xUnit creates a new instance of the class for every test case, so each case begins with an
    /// empty directory.
    /// </summary>
    private readonly string _root = Directory.CreateTempSubdirectory("known-").FullName;

    /// <summary>The id of the services at each address.</summary>
    private readonly Dictionary<string, string> _web = [];

    /// <summary>The questions that the player was asked.</summary>
    private readonly List<string> _questions = [];
    /// <summary>
    /// The answer to every question. It starts as false, so the player declines unless a test
    /// changes it.
    /// </summary>
    private bool _isConfirmed;

    public void Dispose() => Directory.Delete(_root, recursive: true);

    /// <summary>
    /// The services move from a trusted network to HTTPS. The game knows their id, or only their address because they had no id yet.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void A_saved_game_continues_after_its_services_move_to_a_new_address(bool isIdKnown, bool isOldAddressOpen)
    {
        _web["http://zomper.example:5000"] = isIdKnown ? Id : "";
        string folder = Play("http://zomper.example:5000");
        // The folder is named after the first address, with "://" and ":" turned into underscores.
        // It keeps this name after the move, which is why later results are compared with the same
        // path.
        Assert.Equal(Path.Combine(_root, "http_zomper.example_5000"), folder);

        // Even if the game only knew the address at first, the old services now report the same id
        // as the new ones. If the old address is closed below, the game has to decide by what it
        // saved.
        _web["http://zomper.example:5000"] = Id;
        _web["https://zomper.example"] = Id;
        if (!isOldAddressOpen)
        {
            _web.Remove("http://zomper.example:5000");
        }

        Assert.Equal(folder, Play("https://zomper.example"));
        // With nothing answering, the folder can only be found because the new address was saved
        // during the previous call.
        _web.Clear();
        Assert.Equal(folder, Play("https://zomper.example"));
        Assert.Empty(_questions);
    }

    /// <summary>
    /// Anyone can copy an id, so the player's credentials are only sent to an address that the old services or the player have confirmed.
    /// </summary>
    [Theory]
    [InlineData("http://zomper.example:5000", "", "https://zomper.example", false)]
    [InlineData("http://zomper.example:5000", "", "http://zomper.example:6000", false)]
    [InlineData("https://zomper.example", "", "https://zomper.example:5001", false)]
    [InlineData("https://zomper.example", "https://new.example", "https://new.example", false)]
    [InlineData("https://zomper.example", "https://new.example", "https://thief.example", true)]
    [InlineData("https://zomper.example", "https://zomper.example", "https://zomper.example.thief.example", true)]
    [InlineData("https://zomper.example/ana", "", "https://zomper.example/thief", true)]
    [InlineData("https://zomper.example", "", "http://zomper.example", true)]
    [InlineData("https://zomper.example", "http://new.example", "http://new.example", true)]
    public void A_saved_game_moves_to_an_untrusted_address_only_with_player_confirmation(string known, string named, string address, bool isAsked)
    {
        _web[known] = Id;
        string folder = Play(known);
        // An address named by the old services is accepted without a question if it uses HTTPS, as
        // the rows show. On the same host, a change of port or from HTTP to HTTPS is accepted too,
        // but not another path or a step down to HTTP.
        KnownServices.NotePublicAddress(folder, named);
        _web[address] = Id;
        if (isAsked)
        {
            // A player who declines starts a new game there, and keeps the old one at the old address.
            string other = Know(_web.GetValueOrDefault).FindFolder(address)!;
            // FindFolder is called directly because Play would create the other folder and put an
            // identity file into it, and the address would then have a saved game of its own.
            Assert.NotEqual(folder, other);
            Assert.Equal(folder, Play(known));
            _isConfirmed = true;
        }

        Assert.Equal(folder, Play(address));
        Assert.Equal(folder, Play(address));
        // The two questions are the declined and the confirmed one. The second Play of the new
        // address adds none, because the confirmation has been saved.
        Assert.Equal(isAsked ? [$"{known} > {address}", $"{known} > {address}"] : [], _questions);
    }

    [Fact]
    public void Moving_an_old_saved_game_from_HTTPS_to_HTTP_requires_player_confirmation()
    {
        // The saved game has no id to compare, only its address. The same host over plain HTTP is
        // not enough to continue it, so the player is asked once and declines.
        _web["https://zomper.example"] = "";
        string folder = Play("https://zomper.example");
        _web.Clear();
        _web["http://zomper.example"] = Id;
        Assert.NotEqual(folder, Play("http://zomper.example"));
        Assert.Equal(["https://zomper.example > http://zomper.example"], _questions);
    }

    /// <summary>Files may get lost or emptied, but each has a copy.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("\0\0\0\0\0\0\0\0")]
    public void A_saved_game_follows_its_services_even_if_a_file_is_lost_or_corrupted(string left)
    {
        _web["https://zomper.example"] = Id;
        string folder = Play("https://zomper.example");
        KnownServices.NotePublicAddress(folder, "https://new.example");
        // The identity now exists only as its copy, and services.txt is empty or full of zero
        // characters. Finding the folder without a question shows that the id and the noted public
        // address were read from elsewhere.
        File.Move(Path.Combine(folder, "__identity.bin"), Path.Combine(folder, "__identity_copy.bin"));
        File.WriteAllText(Path.Combine(folder, "services.txt"), left);
        _web["https://new.example"] = Id;
        Assert.Equal(folder, Play("https://new.example"));
        Assert.Empty(_questions);
    }

    /// <summary>Extra lines after the id could name the addresses of other services, whose games would then be mistaken for this one.</summary>
    [Fact]
    public void A_malformed_service_id_is_not_stored()
    {
        _web["https://a.example"] = Id + "\nhttps://zomper.example";
        string folder = Play("https://a.example");
        // These services have a different id, so they must get their own folder. If the second
        // line of the first id had been saved as an address, the first folder would be returned
        // here.
        _web["https://zomper.example"] = "other";
        Assert.NotEqual(folder, Play("https://zomper.example"));
    }

    [Fact]
    public void No_new_game_starts_while_the_new_address_of_the_services_is_unreachable()
    {
        // Without any saved game there is nothing to mix up, so even an unreachable address gets a
        // folder.
        Assert.NotNull(Know(_ => null).FindFolder("https://first.example"));
        _web["http://zomper.example:5000"] = Id;
        string folder = Play("http://zomper.example:5000");
        // Now a saved game exists, and the silent address might be where its services have moved.
        // Null tells the caller to wait instead of starting a second game.
        Assert.Null(Know(_ => null).FindFolder("https://zomper.example"));

        _web["https://zomper.example"] = Id;
        Assert.Equal(folder, Play("https://zomper.example"));
    }

    [Fact]
    public void Different_services_on_the_same_machine_have_separate_saved_games()
    {
        _web["http://zomper.example:5000"] = "";
        string first = Play("http://zomper.example:5000");
        // The first services get their id only after the game was saved. It differs from the one
        // on port 6000, so the shared host name must not join the two.
        _web["http://zomper.example:5000"] = "other";
        _web["http://zomper.example:6000"] = Id;
        Assert.NotEqual(first, Play("http://zomper.example:6000"));
        Assert.Equal(first, Play("http://zomper.example:5000"));
    }

    [Theory]
    [InlineData("zomper.example", "https://zomper.example")]
    [InlineData("zomper.example:5000", "http://zomper.example:5000")]
    [InlineData("lan.example/", "http://lan.example")]
    [InlineData("https://zomper.example/dice/", "https://zomper.example/dice")]
    [InlineData("zomper.example:port", null)]
    [InlineData("ftp://zomper.example", null)]
    [InlineData("my server", null)]
    public void A_typed_server_address_is_completed_or_rejected(string typed, string? address)
    {
        // Without a scheme, HTTPS is chosen if it answers there. The address with port 5000
        // answers to neither, and lan.example only to HTTP, so both become HTTP. A slash at the
        // end is removed, while a bad port, another scheme or a space gives null.
        _web["https://zomper.example"] = Id;
        _web["http://lan.example"] = Id;
        Assert.Equal(address, Know(_web.GetValueOrDefault).Complete(typed));
    }

    private KnownServices Know(Func<string, string?> askId) => new(_root, askId, (known, address) =>
    {
        _questions.Add($"{known} > {address}");
        return _isConfirmed;
    });

    private string Play(string address)
    {
        // The result is taken as not null, so Play is only for addresses where a folder is
        // expected.
        string folder = Know(_web.GetValueOrDefault).FindFolder(address)!;
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "__identity.bin"), "");
        return folder;
    }
}
