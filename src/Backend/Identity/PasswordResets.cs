using System.Net.Mail;
using System.Net.Mime;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Mails the links with which players set a new password. Without the setting "Mail:Host" the mails are left in the folder "mail"
/// beside the data.
/// </summary>
internal sealed class PasswordResets
{
    private static readonly TimeSpan _lifetime = TimeSpan.FromHours(1);
    private readonly Database _database;
    private readonly TimeProvider _time;
    private readonly string _sender;
    private readonly string? _host;
    private readonly string _pickupFolder;
    private readonly ILogger<PasswordResets> _log;

    public PasswordResets(Database database, TimeProvider time, IConfiguration configuration, DataFolder folder, ILogger<PasswordResets> log)
    {
        _log = log;
        _database = database;
        _time = time;
        _sender = configuration["Mail:Sender"] ?? "accounts@pellomar.example";
        _host = configuration["Mail:Host"];
        _pickupFolder = folder.File("mail");
    }

    /// <summary>Mails reach their addresses. Otherwise whoever runs the services can pass them on.</summary>
    public bool SendsMail => _host is not null;

    public async Task Send(string email, Credential credential)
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
        using var message = new MailMessage(_sender, email, "Your new Zomper password", $"""
            Somebody, probably you, has forgotten the password of your Zomper account.
            Open this link within an hour to choose a new one:

            zomper://account?AppAction=ConfirmResetPassword&token={token}&hash={check}

            If it wasn't you, there is nothing to do: your password stays as it is.
            """.ReplaceLineEndings("\r\n"))
        {
            BodyTransferEncoding = TransferEncoding.SevenBit,
        };
        using var mail = new SmtpClient(_host) { DeliveryFormat = SmtpDeliveryFormat.International };
        if (_host is null)
        {
            mail.DeliveryMethod = SmtpDeliveryMethod.SpecifiedPickupDirectory;
            mail.PickupDirectoryLocation = Directory.CreateDirectory(_pickupFolder).FullName;
        }

        try
        {
            await mail.SendMailAsync(message);
        }
        catch (SmtpException e)
        {
            // The player gets the same answer as for an unknown address, or else it would tell which ones are known.
            _log.LogError(e, "The mail for a new password can't be sent");
        }
    }

    /// <summary>Gives the credential that a link was made for, or null.</summary>
    public Credential? Find(string token, string check)
    {
        using var connection = _database.Open();
        return Find(connection, token, check)?.Credential;
    }

    /// <summary>Gives the credential that a link opens, or null. A used link only repeats what it did.</summary>
    public Credential? Use(SqliteConnection connection, string token, string check, string passwordHash)
    {
        if (Find(connection, token, check) is not var (credential, isUsed) || (isUsed && credential.Password != passwordHash))
        {
            return null;
        }

        connection.Run("UPDATE password_resets SET is_used = 1 WHERE hash = $hash", ("$hash", Tokens.Hash(token + check)));
        return credential;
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
