namespace Studio.Game.Tests;

public sealed class KnownServicesTest : IDisposable
{
    private const string Id = "0123456789abcdef";
    private readonly string _root = Directory.CreateTempSubdirectory("known-").FullName;

    /// <summary>Who answers where.</summary>
    private readonly Dictionary<string, string> _web = [];

    public void Dispose() => Directory.Delete(_root, recursive: true);

    /// <summary>From a trusted network to HTTPS, with a game that has known its services all the time or, before they had an id, by their address.</summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void A_game_goes_on_where_its_services_have_moved(bool isIdKnown, bool isOldAddressOpen)
    {
        _web["http://zomper.example:5000"] = isIdKnown ? Id : "";
        string folder = Play("http://zomper.example:5000");
        Assert.Equal(Path.Combine(_root, "http_zomper.example_5000"), folder);

        _web["http://zomper.example:5000"] = Id;
        _web["https://zomper.example"] = Id;
        if (!isOldAddressOpen)
        {
            _web.Remove("http://zomper.example:5000");
        }

        Assert.Equal(folder, Play("https://zomper.example"));
        _web.Clear();
        Assert.Equal(folder, Play("https://zomper.example"));
    }

    [Fact]
    public void Nobody_begins_anew_while_the_services_dont_answer_at_their_new_address()
    {
        Assert.NotNull(new KnownServices(_root, _ => null).FindFolder("https://first.example"));
        _web["http://zomper.example:5000"] = Id;
        string folder = Play("http://zomper.example:5000");
        Assert.Null(new KnownServices(_root, _ => null).FindFolder("https://zomper.example"));

        _web["https://zomper.example"] = Id;
        Assert.Equal(folder, Play("https://zomper.example"));
    }

    [Fact]
    public void Other_services_of_the_same_machine_have_a_game_of_their_own()
    {
        _web["http://zomper.example:5000"] = "";
        string first = Play("http://zomper.example:5000");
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
    public void What_a_player_types_is_completed_or_refused(string typed, string? address)
    {
        _web["https://zomper.example"] = Id;
        _web["http://lan.example"] = Id;
        Assert.Equal(address, new KnownServices(_root, _web.GetValueOrDefault).Complete(typed));
    }

    private string Play(string address)
    {
        string folder = new KnownServices(_root, _web.GetValueOrDefault).FindFolder(address)!;
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "__identity.bin"), "");
        return folder;
    }
}
