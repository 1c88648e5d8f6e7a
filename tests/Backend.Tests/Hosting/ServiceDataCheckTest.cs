/*
 * Runs ServiceDataCheck on copies of the authored service files after one deliberate change to
 * their text. Valid changes must give exit code 0 and no output, mistakes exit code 1 and a
 * message with the file, the line and a hint. The changes are made to the text instead of parsed
 * JSON, because broken syntax and duplicate fields couldn't be written otherwise.
 */
namespace Studio.Backend.Tests;

/// <summary>Tests which mistakes in the services' own files the build reports.</summary>
public sealed class ServiceDataCheckTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("data-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("remote-config.json", "{", "{ \"zomper-rv_override\": \"zomper-rv-2\",")]
    [InlineData("teams.json", "\"grantType\": \"ResourceGrant\"", "\"grantType\": \"ExpiringResourceGrant\", \"expiringSeconds\": 3600")]
    [InlineData("live-ops.json", "\"Actions\": [", "\"Actions\": [\"*\", ")]
    public void Unusual_but_valid_service_data_is_accepted(string name, string usual, string rare)
    {
        // The changed file is the only one directly in the checked folder, as the full set is
        // copied to the subfolder "all". So the check must also accept a folder that lacks the
        // other files.
        string file = Path.Combine(_folder, name);
        string text = File.ReadAllText(Path.Combine(AuthoredFiles.CopyTo(Path.Combine(_folder, "all")), name));
        // Without this, a pattern that has vanished from the authored file would replace nothing,
        // and the test would pass without testing anything.
        Assert.Contains(usual, text, StringComparison.Ordinal);
        File.WriteAllText(file, text.Replace(usual, rare, StringComparison.Ordinal));
        var errors = new StringWriter();
        Assert.Equal(0, ServiceDataCheck.Run(_folder, errors));
        Assert.Empty(errors.ToString());
    }

    /// <summary>
    /// Each row gives a file, the text to replace, its replacement and a part of the expected
    /// message. The pattern with \\\" matches JSON that is itself stored in a JSON string, where
    /// the quotes are escaped. Turning 1704 into 1704000 lengthens a longer number by three digits,
    /// which makes seconds as large as milliseconds.
    /// </summary>
    [Theory]
    [InlineData("events.json", "\"series\": 2,\n", "\"series\": 2\n", "'\"' is invalid after a value")]
    [InlineData("events.json", "\"series\": 2,\n", "\"series\": 1,\n", "There is another entry with the series 1")]
    [InlineData("events.json", "\"everySeconds\": 1209600", "\"everySeconds\": 0", "everySeconds can't be 0")]
    [InlineData("events.json", "\"maxScore\"", "\"maxScor\"", "maxScor")]
    [InlineData("events.json", "\"gems\": 2 ", "\"gems\": -2 ", "gems can't be below 0")]
    [InlineData("events.json", "\"chest\": \"royal\"", "\"chest\": \"roial\"", "no picture icons/chest-roial")]
    [InlineData("events.json", "\"FullNameKey\": \"", "\"FullNameKey\": \"x", "The game has no text x")]
    [InlineData("events.json", "\"firstOn\": 1704", "\"firstOn\": 1704000", "times are in seconds")]
    [InlineData("events.json", "{\\\"Actions\\\":[\\\"", "{\\\"Actions\\\":[\\\"X", "The game doesn't use X")]
    [InlineData("leagues.json", "\"recurSeconds\": 604800", "\"recurSeconds\": 0", "recurSeconds can't be 0")]
    [InlineData("leagues.json", "\"WinMatchDJ\"", "\"WinMatchJD\"", "The game doesn't use WinMatchJD")]
    [InlineData("motds.json", "\"Header\"", "\"Haeder\"", "Haeder")]
    [InlineData("motds.json", "\"Body\": \"Six dice", "\"Text\": \"Six dice", "'Text'")]
    [InlineData("motds.json", "\n]", ",\n{ \"Id\": 1, \"LiveDate\": 1798243200, \"Template\": \"Body\", \"Header\": \"News\", \"Body\": \"More\" }\n]", "There is another entry with the Id 1")]
    [InlineData("password-mail.json", "{link}", "link", "The Body needs {link}")]
    [InlineData("notifications.json", "\"rematch\"", "\"remach\"", "no English text remach")]
    [InlineData("live-ops.json", "\"Multiplier\": 1.5, ", "", "Multiplier")]
    [InlineData("social.json", "\"asshole\"", "\"\"", "refusedAnywhere can't be empty")]
    [InlineData("remote-config.json", "\"team_events\"", "\"team_event\"", "doesn't use team_event")]
    [InlineData("remote-config.json", "\"leagues\"", "\"laegues\"", "doesn't use laegues")]
    [InlineData("discovery.json", "\"appDown\"", "\"appDwon\"", "appDwon")]
    [InlineData("social.json", "\"panda\"", "\"pnada\"", "no picture avatars/pnada")]
    [InlineData("teams.json", "\"clover\", \"crown\"", "\"clovr\", \"crown\"", "no picture UI/TeamEmblems/clovr")]
    [InlineData("teams.json", "\"maxMembers\"", "\"maxMember\"", "maxMember")]
    [InlineData("teams.json", "\"maxMembers\"", "\"maxMembers\": 1, \"maxMembers\"", "maxMembers")]
    [InlineData("remote-config.json", "\n}", ",\n\"twice\": 1, \"twice\": 2\n}", "twice")]
    [InlineData("remote-config.json", "\n}", ",\n}", "trailing comma")]
    public void A_mistake_in_service_data_is_reported_with_its_file_and_line(string name, string right, string wrong, string expected)
    {
        string file = Path.Combine(AuthoredFiles.CopyTo(_folder), name);
        var errors = new StringWriter();
        // The unchanged copy must pass first, so the error found later can only come from the
        // edit. Both runs share one writer, and the checks below need the second run's message at
        // its start.
        Assert.Equal(0, ServiceDataCheck.Run(Path.GetDirectoryName(file)!, errors));

        string text = File.ReadAllText(file);
        // Only the last match is changed, so "\n]" and "\n}" hit the end of the file's outermost
        // list or object. If nothing matches, the index is -1 and the slicing below throws.
        int place = text.LastIndexOf(right, StringComparison.Ordinal);
        File.WriteAllText(file, text[..place] + wrong + text[(place + right.Length)..]);
        Assert.Equal(1, ServiceDataCheck.Run(Path.GetDirectoryName(file)!, errors));

        string told = errors.ToString();
        // The number stands between the bracket after the path and the first closing bracket. For
        // "events.json(12): error", the path has 11 characters, so the slice from 12 to 14 gives
        // 12.
        int line = int.Parse(told[(file.Length + 1)..told.IndexOf(')', StringComparison.Ordinal)], System.Globalization.CultureInfo.InvariantCulture);
        Assert.StartsWith($"{file}({line}): error CONTENT-Services: ", told, StringComparison.Ordinal);
        Assert.Contains(expected, told, StringComparison.Ordinal);

        // A missing field is reported at the end of its record.
        Assert.InRange(line - text[..place].Count(letter => letter == '\n') - 1, -1, 4);
    }
}
