/*
 * Validates the configuration against a table of names, tests and descriptions, and finds names
 * that look like typing errors. Read stops at the first invalid value with a
 * WrongSettingException, and also checks the promo codes, whose names aren't fixed. FindMisspelt
 * only returns warnings, because an unknown name may belong to another program. Both use the same
 * table, so a new setting needs an entry in it or in the list of settings without a test.
 */
using System.Globalization;
using System.Net;
using System.Net.Mail;
using Studio.Engine;

namespace Studio.Backend;

/// <summary>Checks all settings at the start, so that an invalid one doesn't cause errors during a game.</summary>
internal static class SettingsCheck
{
    private const string Switch = "true or false";
    /// <summary>
    /// Uri converts host names to lower case, so the exact comparison in IsListened also accepts
    /// LOCALHOST.
    /// </summary>
    private const string Localhost = "localhost";
    private const string Address = "an address such as https://zomper.example";

    /// <summary>
    /// Allowed completes the sentence "It must be ..." in WrongSettingException. DataFolder accepts
    /// every value here because HostedServices tests it by writing into it, but it needs the entry
    /// so that its name is known and an empty value is removed.
    /// </summary>
    private static readonly (string Name, Func<string, bool> IsRight, string Allowed)[] _settings =
    [
        ("urls", value => value.Split(';', StringSplitOptions.RemoveEmptyEntries).All(IsListened), "an address of this machine with a port, such as http://127.0.0.1:5000; several are separated by semicolons without spaces"),
        ("DataFolder", _ => true, ""),
        ("CopyEvery", IsPause, "a duration in hours, minutes and seconds such as 00:15:00, and at most one day"),
        ("DeveloperActions", IsSwitch, Switch),
        ("PublicAddress", IsAddress, Address),
        ("KnownProxies", IsProxies, "addresses or networks separated by commas, such as 127.0.0.1,10.0.0.0/8"),
        ("ContentFolder", Directory.Exists, "an existing folder"),
        ("ServiceData", Directory.Exists, "an existing folder"),
        ("ReservedMegabytes", value => IsNumber(value, 0, int.MaxValue), "a number of megabytes"),
        ("AnalyticsMegabytes", value => IsNumber(value, 1, int.MaxValue), "a number of megabytes"),
        ("Connections", value => IsNumber(value, 1, int.MaxValue), "a number of connections"),
        ("SupportEmail", IsMail, "an email address"),
        ("Mail:Sender", IsMail, "an email address"),
        ("Mail:Port", value => IsNumber(value, 1, ushort.MaxValue), "a port number such as 587"),
        ("Mail:Tls", IsSwitch, Switch),
        ("Notifications:Url", IsAddress, Address),
    ];

    /// <summary>Settings for which every value is valid.</summary>
    private static readonly string[] _others =
        ["Secret", "RequestSigningKey", "GrantSigningKey", "LogCustomer", "Mail:Host", "Mail:User", "Mail:Password"];

    /// <summary>
    /// Returns a warning for each unknown name that is nearly the same as a setting's. All others are ignored, since environment variables may belong
    /// to other programs.
    /// </summary>
    public static IEnumerable<string> FindMisspelt(IConfiguration configuration)
    {
        // Exact names must be left out below, ignoring case: their distance to themselves is 0, so
        // each correct setting would cause a warning.
        string[] known = [.. _settings.Select(setting => setting.Name), .. _others];
        return from name in configuration.AsEnumerable().Select(entry => entry.Key)
               where !known.Contains(name, StringComparer.OrdinalIgnoreCase)
               let meant = known.MinBy(other => Distance(name, other))
               where IsNearly(name, meant)
               select $"There is no setting {name}, so it has no effect. Did you mean {meant}?";
    }

    /// <summary>
    /// Allows one edit per four letters of the intended name, and at most two. "urls" tolerates
    /// one, "Connections" two (11 / 4 = 2). IsListened uses the same limit for localhost, so a host
    /// name within two edits of it is refused.
    /// </summary>
    private static bool IsNearly(string name, string meant) => Distance(name, meant) <= Math.Min(meant.Length / 4, 2);

    private static int Distance(string name, string other) => EditDistance.Count(name.ToUpperInvariant(), other.ToUpperInvariant());

    /// <exception cref="WrongSettingException">Thrown for the first invalid setting.</exception>
    public static void Read(IConfiguration configuration)
    {
        foreach (var (name, isRight, allowed) in _settings)
        {
            // A missing setting is null and matches neither case, so it is left to its default.
            switch (configuration[name])
            {
                case "":
                    // An empty setting means that there is none.
                    configuration[name] = null;
                    break;
                case { } value when !isRight(value):
                    throw new WrongSettingException(name, value, allowed);
            }
        }

        foreach (var code in configuration.GetSection("PromoCodes").GetChildren())
        {
            // Require skips null, so From, Until and Players are optional.
            Require(code["From"], IsTime, "a time such as 2027-01-08T10:00:00Z");
            Require(code["Until"], IsTime, "a time such as 2027-01-08T10:00:00Z");
            Require(code["Players"], value => IsNumber(value, 0, int.MaxValue), "a number of players");
            // A missing value becomes an empty one, which Require doesn't skip. That makes
            // Contents mandatory.
            Require(code["Contents"] ?? "", value => value.Length > 0, "the rewards of the code, such as e_resource_gems,25");
            // The key is the code itself: GEMS25 passes, Gems25 doesn't.
            Require(code.Key, key => key == key.ToUpperInvariant(), "in capital letters");

            void Require(string? value, Func<string, bool> isRight, string allowed)
            {
                if (value is not null && !isRight(value))
                {
                    throw new WrongSettingException("PromoCodes:" + code.Key, value, allowed);
                }
            }
        }
    }

    private static bool IsSwitch(string value) => bool.TryParse(value, out _);

    /// <summary>
    /// NumberStyles.None permits digits only, so "-1", " 5" and "1,000" fail. A number above the
    /// range of int fails too, instead of overflowing.
    /// </summary>
    private static bool IsNumber(string value, int least, int most) =>
        int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out int number) && number >= least && number <= most;

    /// <summary>Requires a colon, because a number alone would be read as days.</summary>
    private static bool IsPause(string value) =>
        value.Contains(':') && TimeSpan.TryParse(value, CultureInfo.InvariantCulture, out var pause) && pause > TimeSpan.Zero && pause <= TimeSpan.FromDays(1);

    private static bool IsTime(string value) => DateTimeOffset.TryParse(value, CultureInfo.InvariantCulture, out _);

    /// <summary>
    /// Whitespace is refused first because Uri would tolerate it around the address. An empty
    /// Fragment means that nothing follows a # sign.
    /// </summary>
    private static bool IsAddress(string value) =>
        !value.Any(char.IsWhiteSpace) && Uri.TryCreate(value, UriKind.Absolute, out var address)
        && address is { Scheme: "http" or "https", Host.Length: > 0, Fragment: "" };

    /// <summary>
    /// The web server treats everything that it can't parse as a host name, and then listens on all addresses. So a misspelt "localhost" would open
    /// the services to the whole network.
    /// </summary>
    private static bool IsListened(string value) =>
        !value.Any(char.IsWhiteSpace)
        && Uri.TryCreate(value.Replace("//*", "//localhost", StringComparison.Ordinal).Replace("//+", "//localhost", StringComparison.Ordinal), UriKind.Absolute, out var address)
        && address is { Scheme: "http" or "https", Host.Length: > 0 }
        && (address.HostNameType != UriHostNameType.Dns || address.Host == Localhost || (!char.IsAsciiDigit(address.Host[0]) && !IsNearly(address.Host, Localhost)));

    /// <summary>
    /// Accepts a display name before the address too, unlike Accounts.CheckEmail, which requires
    /// the bare address.
    /// </summary>
    private static bool IsMail(string value) => MailAddress.TryCreate(value, out _);

    /// <summary>
    /// A slash decides whether an entry is read as a network or as a single address. Empty entries
    /// are dropped, so a trailing comma does no harm.
    /// </summary>
    private static bool IsProxies(string value) => value.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
        .All(proxy => proxy.Contains('/') ? System.Net.IPNetwork.TryParse(proxy, out _) : IPAddress.TryParse(proxy, out _));
}
