/*
 * Builds an HTML mail with details of the player, device and app, and hands it to the mail
 * composer. Prompt awaits PrepareMailMessage, opens the mail, starts the log upload, and shows the
 * support address if no mail could be opened. A player must be loaded, since the details are read
 * from GameState.Player.
 */
using System.Globalization;
using System.Text;

namespace Studio.Game;

/// <summary>Opens a mail to support that already contains the necessary details, and uploads today's log.</summary>
public static class SupportEmail
{
    private const string LineEnd = "<br/>";

    /// <param name="emailSubject">Leave empty for a standard subject with the app's version.</param>
    public static async Task<bool> Prompt(string? emailSubject)
    {
        bool isOpen = ServiceLocator.Mail.Compose(await PrepareMailMessage(emailSubject));
        // Not awaited, so neither the dialog nor the caller waits for the upload, which starts
        // even if no mail was opened.
        LogSpooler.UploadLogs().WrapErrors();
        if (!isOpen)
        {
            await AlertDialog.Display(
                Loc.alize("support_address_title"), Loc.alize("support_address_body", "address", GameConstants.SupportEmail), systemLayer: true);
        }

        return true;
    }

    public static async Task<MailMessage> PrepareMailMessage(string? emailSubject)
    {
        var player = GameState.Player;
        var environment = Environment.Current;
        var device = GameApp.Current.Device;
        var now = GameApp.Current.Clock.UtcNow;
        string version = environment.AppVersion.ToVersionString();
        // Nine line breaks leave room for the player's own text above the details.
        var body = new StringBuilder(string.Concat(Enumerable.Repeat(LineEnd, 9)));
        body.Append("------- My Info -------").Append(LineEnd);
        Add("Player Id", player.Id);
        // The name is left out, rather than shown empty, when offline or without a profile.
        if (ServiceLocator.Social is { IsOffline: false, Profiles.Me: { } profile })
        {
            Add("Screen Name", profile.ScreenName);
        }

        Add("App Version", version);
        Add("Player Since", Date(player.InstallDate?.ToDateTime()));
        Add("Sent On", Date(GameTime.Now));
        Add("Platform", environment.Platform);
        Add("Device", device.Model);
        Add("Country", GameState.GeoIp?.Country);
        Add("OS", $"{device.OperatingSystem} {player.GetRevCode()}");
        Add("TPT", StringUtils.FormatTimeDigital(TimeSpan.FromSeconds(player.SessionSeconds)));
        Add("TAS", InterstitialsSeen(player));
        // Lower case and reversed: Organic becomes cinagro.
        Add("INR", StringExtensions.Reverse(ServiceLocator.Adjust.InstallNetwork.ToLowerInvariant()));
        // Shows whether the install was incentivized, despite the label.
        Add("Registered", ServiceLocator.Adjust.IsIncentivized);
        Add("Logs", string.Create(CultureInfo.InvariantCulture, $"{GameConstants.AppId}/{player.Id}/Logs-{LogSpooler.DayName()}.txt"));
        Add("Signature", environment.DeviceId);
        Add("Firebase Token", await ServiceLocator.Social.PushNotifications.GetFirebaseTokenAsync());
        var local = GameTime.ToLocal(now);
        // The second line with this label shows the app clock in local time, while the first shows
        // the date of GameTime.Now, so different dates in the two become visible.
        Add("Sent On", $"{Date(local)} {local.ToString("t", CultureInfo.CurrentCulture)}");

        string subject = string.IsNullOrEmpty(emailSubject)
            ? $"{GameConstants.AppDisplayName} Support Request (Version: {version}, Build: {SegmentCode(player)})"
            : emailSubject;
        return new MailMessage(GameConstants.SupportEmail, subject, body.ToString()) { IsHtml = true };

        // A null value leaves the label with nothing after it.
        void Add(string label, object? value) => body.Append(CultureInfo.InvariantCulture, $"{label}: {value}{LineEnd}");
    }

    /// <summary>Returns a short code that tells support what kind of player is writing.</summary>
    private static string SegmentCode(Player player)
    {
        // The first match wins, so a player who has spent money is P even after 200 interstitials.
        // A starts at 101 interstitials, D at 30 days.
        string kind = player switch
        {
            { LifetimeSpendCents: > 0 } or { LifetimeSpendSubscriptionCents: > 0 } => "P",
            _ when InterstitialsSeen(player) > 100 => "A",
            _ when player.InstallDate is { } installed && (GameTime.Now - installed.ToDateTime()).TotalDays >= 30 => "D",
            _ => "",
        };
        string country = GameState.GeoIp is not { } place ? "" : place.CountryIso is "US" or "UK" or "CA" or "FR" or "DE" ? "H" : "L";
        // For example, 150 interstitials without spending, in the US, give 1.1.AH. Without a known
        // location the last letter is missing.
        return "1.1." + kind + country;
    }

    private static int InterstitialsSeen(Player player) => player.PlayerHistory?.ForcedInterstitialsSeen ?? 0;

    private static string? Date(DateTime? date) => date?.ToString("d", CultureInfo.CurrentCulture);
}
