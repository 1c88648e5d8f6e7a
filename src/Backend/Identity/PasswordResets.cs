using System.Net;
using System.Net.Mail;
using System.Net.Mime;
using System.Text;
using System.Threading.Channels;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Sends mails with links for setting a new password. Without the setting "Mail:Host", they are written to the folder "mail" in the data folder. They
/// are sent in the background, so that the response time doesn't reveal whether an account exists.
/// </summary>
internal sealed class PasswordResets : BackgroundService
{
    private const int MaxWaiting = 1000;
    private static readonly TimeSpan _lifetime = TimeSpan.FromHours(1);
    private readonly Channel<string> _waiting = Channel.CreateBounded<string>(new BoundedChannelOptions(MaxWaiting) { FullMode = BoundedChannelFullMode.DropWrite });
    private readonly Database _database;
    private readonly Accounts _accounts;
    private readonly ILogger<PasswordResets> _log;
    private readonly TimeProvider _time;
    private readonly PublicAddress _address;
    private readonly string _sender;
    private readonly string? _host;
    private readonly int _port;
    private readonly bool _isTls;
    private readonly NetworkCredential? _login;
    private readonly string _pickupFolder;
    private readonly Dictionary<string, MailText> _texts;

    public PasswordResets(
        Database database, Accounts accounts, TimeProvider time, PublicAddress address, IConfiguration configuration, DataFolder folder, ILogger<PasswordResets> log)
    {
        _accounts = accounts;
        _log = log;
        _database = database;
        _time = time;
        _address = address;
        _sender = configuration["Mail:Sender"] ?? configuration["SupportEmail"] ?? "accounts@pellomar.example";
        _host = configuration["Mail:Host"] is { Length: > 0 } host ? host : null;
        _port = configuration.GetValue("Mail:Port", 25);
        _isTls = configuration.GetValue<bool>("Mail:Tls");
        _login = configuration["Mail:User"] is { Length: > 0 } user ? new(user, configuration["Mail:Password"]) : null;
        _pickupFolder = folder.File("mail");
        _texts = ServiceData.Read<Dictionary<string, MailText>>(configuration, "password-mail.json");
    }

    /// <summary>Raised with the email address and the link of each mail that was written to the folder.</summary>
    public event Action<string, string>? MailLeft;

    /// <summary>True if mails are really sent. Otherwise, the host can pass them on.</summary>
    public bool SendsMail => _host is not null;

    /// <summary>Queues a mail for an email address. It is only sent if the address belongs to an account.</summary>
    public void Send(string email) => _waiting.Writer.TryWrite(email);

    /// <summary>Sends the queued mails before stopping.</summary>
    public override async Task StopAsync(CancellationToken cancellationToken)
    {
        _waiting.Writer.TryComplete();
        await Task.WhenAny(ExecuteTask ?? Task.CompletedTask, Task.Delay(Timeout.Infinite, cancellationToken));
        await base.StopAsync(cancellationToken);
    }

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        await foreach (string email in _waiting.Reader.ReadAllAsync(stoppingToken))
        {
            try
            {
                if (_accounts.Find(CredentialType.Email, email) is { } credential)
                {
                    await Send(email, credential, stoppingToken);
                }
            }
            catch (Exception e) when (!stoppingToken.IsCancellationRequested)
            {
                _log.LogError(
                    "An email to reset a password was not sent: {Reason}", e == e.GetBaseException() ? e.Message : $"{e.Message} {e.GetBaseException().Message}");
            }
        }
    }

    private async Task Send(string email, Credential credential, CancellationToken stop)
    {
        string token = Tokens.Make();
        string check = Tokens.Make()[..16];
        var now = _time.GetUtcNow();
        await _database.Change(connection =>
        {
            connection.Run("DELETE FROM password_resets WHERE expires_on < $now", ("$now", now.ToUnixTimeSeconds()));
            connection.Run(
                "INSERT INTO password_resets (hash, credential_id, expires_on) VALUES ($hash, $credential, $expires)",
                ("$hash", Tokens.Hash(token + check)), ("$credential", credential.Id), ("$expires", (now + _lifetime).ToUnixTimeSeconds()));
        });
        string link = PasswordPage.LinkOf(token, check);
        var text = _texts.GetValueOrDefault(FindLanguage(credential.AccountId)) ?? _texts["en-US"];
        string body = string.Join("\r\n", text.Body).Replace(MailText.Link, PasswordPage.Locate(_address, token, check) ?? link, StringComparison.Ordinal);
        using var message = new MailMessage(_sender, email, text.Subject, body)
        {
            // Quoted-printable encoding would break up the link in the file that the host passes on.
            BodyTransferEncoding = Ascii.IsValid(body) ? TransferEncoding.SevenBit : _host is null ? TransferEncoding.EightBit : TransferEncoding.QuotedPrintable,
        };
        using var mail = new SmtpClient(_host, _port) { EnableSsl = _isTls, Credentials = _login, DeliveryFormat = SmtpDeliveryFormat.International };
        if (_host is null)
        {
            mail.DeliveryMethod = SmtpDeliveryMethod.SpecifiedPickupDirectory;
            mail.PickupDirectoryLocation = Directory.CreateDirectory(_pickupFolder).FullName;
        }

        await mail.SendMailAsync(message, stop);
        if (_host is null)
        {
            if (MailLeft is { } tell)
            {
                tell(email, link);
            }
            else
            {
                _log.LogWarning("A player has forgotten their password. Please forward this email: {File}", new DirectoryInfo(_pickupFolder).EnumerateFiles().MaxBy(file => file.LastWriteTimeUtc));
            }
        }
    }

    /// <summary>Returns the language in which the account was last played.</summary>
    private string FindLanguage(long accountId)
    {
        using var connection = _database.Open();
        return connection.ReadOne(
            row => row.GetString(0),
            "SELECT language FROM profiles JOIN game_accounts USING (player_id) WHERE account_id = $account ORDER BY last_seen DESC LIMIT 1",
            ("$account", accountId)) ?? "";
    }

    /// <summary>Returns the credential that a link was created for, or null if the link is invalid.</summary>
    public Credential? Find(string token, string check)
    {
        using var connection = _database.Open();
        return Find(connection, token, check)?.Credential;
    }

    /// <summary>
    /// Uses a link, and returns its credential and whether this is the first use. A link that was already used is only valid with the same new
    /// password. Returns null if the link is invalid.
    /// </summary>
    public (Credential Credential, bool IsFirst)? Use(SqliteConnection connection, string token, string check, string passwordHash)
    {
        if (Find(connection, token, check) is not var (credential, isUsed) || (isUsed && credential.Password != passwordHash))
        {
            return null;
        }

        connection.Run("UPDATE password_resets SET is_used = 1 WHERE hash = $hash", ("$hash", Tokens.Hash(token + check)));
        return (credential, !isUsed);
    }

    private Link? Find(SqliteConnection connection, string token, string check) => connection.ReadOne(
        row => new Link(new Credential(row.GetInt64(0), row.GetInt64(1), row.GetString(2)), row.GetBoolean(3)),
        """
        SELECT credential_id, account_id, password, is_used FROM password_resets JOIN credentials USING (credential_id)
        WHERE password_resets.hash = $hash AND expires_on >= $now
        """,
        ("$hash", Tokens.Hash(token + check)), ("$now", _time.GetUtcNow().ToUnixTimeSeconds()));

    private sealed record Link(Credential Credential, bool IsUsed);
}
