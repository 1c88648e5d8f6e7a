/*
 * Starts the services with wrong, empty or unusual settings, certificates and files, and checks
 * what the host is told. Tests of failures mostly go through Start, which demands exit code 1 and
 * exactly one line of error text, and returns that line. Tests of settings that must work start a
 * backend with BackendApp.Start and let a game sign in.
 */
using System.Text.Json.Nodes;

namespace Studio.Backend.Tests;

/// <summary>Hosts may not be programmers. So if the services can't start, a single line must say what to change.</summary>
public sealed class SettingsTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("settings-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("CopyEvery", "15", "00:15:00")]
    [InlineData("CopyEvery", "00:00:00", "00:15:00")]
    [InlineData("DeveloperActions", "ja", "true or false")]
    [InlineData("PublicAddress", "zomper.example", "https://zomper.example")]
    [InlineData("PublicAddress", "https://zomper.example ", "https://zomper.example")]
    [InlineData("KnownProxies", "localhost", "127.0.0.1")]
    [InlineData("ServiceData", "/nowhere", "an existing folder")]
    [InlineData("Mail:Port", "smtp", "587")]
    [InlineData("PromoCodes:GIFT:Until", "tomorrow", "2027-01-08")]
    [InlineData("DataFolder", "/proc/services", "write")]
    [InlineData("urls", "https://127.0.0.1:0", "Kestrel:Certificates:Default:Path")]
    [InlineData("urls", "http://203.0.113.1:5000", "urls")]
    [InlineData("urls", "5000", "urls")]
    [InlineData("urls", "http://127.0.0.1:5000x", "http://127.0.0.1:5000")]
    [InlineData("urls", "http://127.0.0.1:70000", "http://127.0.0.1:5000")]
    [InlineData("urls", "http://127.0.0.1:0; http://127.0.0.1:0", "without spaces")]
    [InlineData("urls", "http://localhots:0", "http://127.0.0.1:5000")]
    public async Task An_invalid_setting_is_reported_with_a_hint_about_valid_values(string name, string value, string help)
    {
        string error = await Start($"--{name}={value}");
        Assert.Contains(help, error, StringComparison.Ordinal);
        // For a nested name only the first part must appear, so "PromoCodes:GIFT:Until" needs just
        // "PromoCodes".
        Assert.Contains(name.Split(':')[0], error, StringComparison.Ordinal);
    }

    /// <summary>
    /// A null means that no hint may appear: PATH_OF_OTHERS resembles no setting, and publicaddress
    /// differs from PublicAddress only in case, which configuration names ignore.
    /// </summary>
    [Theory]
    [InlineData("PublicAdress", "PublicAddress")]
    [InlineData("KnownProxys", "KnownProxies")]
    [InlineData("Mail_Host", "Mail:Host")]
    [InlineData("mail:prot", "Mail:Port")]
    [InlineData("PATH_OF_OTHERS", null)]
    [InlineData("publicaddress", null)]
    public async Task A_misspelled_setting_name_is_reported_with_the_correct_one(string name, string? meant)
    {
        using var errors = new StringWriter();
        // The unusable data folder makes Run return instead of serving. Its error must be the last
        // line, so whatever precedes it are the hints about names.
        await HostedServices.Run([$"--{name}=https://zomper.example", "--DataFolder=/proc/services", "--Logging:LogLevel:Default=None"], errors);
        string[] lines = errors.ToString().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        Assert.Contains("/proc/services", lines[^1], StringComparison.Ordinal);
        Assert.Equal(meant is null ? [] : [$"There is no setting {name}, so it has no effect. Did you mean {meant}?"], lines[..^1].Select(line => line.Trim()));
    }

    [Fact]
    public async Task The_backend_starts_when_optional_settings_are_empty()
    {
        // An empty value must count as not set. Read as a value, it would be an invalid duration,
        // port or folder.
        await using var services = await BackendApp.Start(_folder, settings: ["--CopyEvery=", "--DeveloperActions=", "--Mail:Port=", "--ServiceData=", "--SupportEmail=", "--PublicAddress="]);
        using var game = new TestGame(services.Address);
        Assert.Equal(0, (await game.Identify()).ErrorCode);
    }

    [Fact]
    public async Task A_wrong_certificate_password_is_reported()
    {
        string file = Path.Combine(_folder, "zomper.pfx");
        File.WriteAllBytes(file, TestCertificate.Make(TimeSpan.FromDays(1)).Export(System.Security.Cryptography.X509Certificates.X509ContentType.Pkcs12, "right"));
        Assert.Contains("Password", await Start("--urls=https://127.0.0.1:0", "--Kestrel:Certificates:Default:Path=" + file, "--Kestrel:Certificates:Default:Password=wrong"), StringComparison.Ordinal);
    }

    [Fact]
    public async Task A_second_backend_for_the_same_data_folder_exits_without_changing_files()
    {
        // This is the folder that Start passes too, so both compete for the same data.
        await using var services = await BackendApp.Start(Path.Combine(_folder, "data"));
        string records = Path.Combine(_folder, "data", "services.db");
        // The file next to the database shows whether the refused start removes anything before it
        // gives up.
        File.WriteAllText(records + ".new", "");
        Assert.Contains("Other services are already using", await Start(), StringComparison.Ordinal);
        Assert.True(File.Exists(records + ".new"));
    }

    [Theory]
    [InlineData("discovery.json", "appDwon")]
    [InlineData("social.json", "")]
    public async Task A_mistake_in_a_service_data_file_is_reported_at_startup(string name, string field)
    {
        string data = AuthoredFiles.CopyTo(_folder);
        string file = Path.Combine(data, name);
        var json = JsonNode.Parse(File.ReadAllText(file))!;
        json[field] = true;
        // With a field name, an unknown field is added to valid JSON. With an empty one, the
        // parsed JSON is ignored and a surplus brace breaks the syntax of the file instead.
        File.WriteAllText(file, field.Length > 0 ? json.ToJsonString() : File.ReadAllText(file) + "}");
        Assert.Contains(name, await Start("--ServiceData=" + data), StringComparison.Ordinal);
    }

    [Fact]
    public async Task A_league_season_without_a_duration_is_reported_at_startup()
    {
        string data = AuthoredFiles.CopyTo(_folder);
        string file = Path.Combine(data, "leagues.json");
        File.WriteAllText(file, File.ReadAllText(file).Replace("\"recurSeconds\": 604800", "\"recurSeconds\": 0", StringComparison.Ordinal));
        string told = await Start("--ServiceData=" + data);
        Assert.Contains("leagues.json", told, StringComparison.Ordinal);
        Assert.Contains("RecurSeconds must be above 0", told, StringComparison.Ordinal);
    }

    [Fact]
    public async Task The_urls_setting_may_end_with_a_semicolon()
    {
        // The semicolon separates addresses, so the one at the end leaves an empty entry that must
        // be ignored.
        await using var services = await BackendApp.Start(_folder, settings: ["--urls=http://127.0.0.1:0;"]);
        using var game = new TestGame(services.Address);
        Assert.Equal(0, (await game.Identify()).ErrorCode);
    }

    /// <summary>To simulate files of another user, uses links to a system file that not even the administrator can write.</summary>
    [Fact]
    public async Task Only_required_files_must_be_writable_and_the_error_names_their_owner()
    {
        // The protected file lies below /proc, which other systems don't have.
        if (!OperatingSystem.IsLinux())
        {
            return;
        }

        string data = Directory.CreateDirectory(Path.Combine(_folder, "data")).FullName;
        Protect("services.before-update.db");
        string authored = AuthoredFiles.CopyTo(_folder);
        File.WriteAllText(Path.Combine(authored, "social.json"), "}");
        // The broken social.json makes this start fail on purpose. As it is the only error
        // reported, the unwritable services.before-update.db can't have stopped the start.
        Assert.Contains("social.json", await Start("--ServiceData=" + authored), StringComparison.Ordinal);

        Protect("services.db.backup");
        Assert.Contains("services.db.backup belongs to", await Start(), StringComparison.Ordinal);

        // With this name blocked, the error is about the folder itself, which belongs to the
        // current user. The link for the backup is still there, yet only the folder may be
        // reported.
        Protect("writable");
        Assert.Contains($"The folder {data} belongs to {Environment.UserName}", await Start(), StringComparison.Ordinal);

        void Protect(string name)
        {
            // A link can't be created where a file exists, and an earlier start may have left one.
            // Deleting a missing file does nothing.
            File.Delete(Path.Combine(data, name));
            File.CreateSymbolicLink(Path.Combine(data, name), "/proc/sys/kernel/ostype");
        }
    }

    private async Task<string> Start(params string[] settings)
    {
        using var errors = new StringWriter();
        // The caller's settings come last because the last value given for a name counts. So a
        // test can replace the address or the data folder.
        string[] all = ["--urls=http://127.0.0.1:0", "--DataFolder=" + Path.Combine(_folder, "data"), "--Logging:LogLevel:Default=None", .. settings];
        Assert.Equal(1, await HostedServices.Run(all, errors));
        return Assert.Single(errors.ToString().Split('\n', StringSplitOptions.RemoveEmptyEntries));
    }
}
