using System.Globalization;
using System.Net;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Limits guesses of passwords, password mails, and new accounts. A single sender can't use up the attempts of an account for everyone, and so can't
/// lock its player out.
/// </summary>
internal sealed class SignInLimits(TimeProvider time)
{
    private readonly KeptAttempts _accounts = new("account", 100, TimeSpan.FromMinutes(1), time);
    private readonly SenderAttempts _guesses = new(50, TimeSpan.FromMinutes(1), time);
    private readonly SenderAttempts _guessesAtOne = new(10, TimeSpan.FromMinutes(5), time);
    private readonly Attempts _guessesOfAll = new(100, TimeSpan.FromMinutes(1), time);
    private readonly Attempts _guessesOfDevice = new(10, TimeSpan.FromMinutes(5), time);
    private readonly SenderAttempts _strangers = new(50, TimeSpan.FromMinutes(1), time);
    private readonly SenderAttempts _hashes = new(50, TimeSpan.FromMinutes(1), time);
    private readonly Attempts _hashesOfAccount = new(10, TimeSpan.FromMinutes(5), time);
    private readonly SenderAttempts _mails = new(20, TimeSpan.FromMinutes(1), time);
    private readonly Attempts _mailsToOne = new(3, TimeSpan.FromMinutes(20), time);

    /// <summary>Returns true if the sender may create another account. A whole school must be able to start at once.</summary>
    public bool MayJoin(SqliteConnection connection, IPAddress? sender) => _accounts.Take(connection, sender);

    /// <summary>Returns true if the sender may be told that an address has no account.</summary>
    public bool MayAsk(IPAddress? sender) => _strangers.Take(sender);

    /// <summary>Returns true if the sender may have a password hashed, which is slow.</summary>
    /// <param name="accountId">0 for a new account.</param>
    public bool MayHash(IPAddress? sender, long accountId) => accountId > 0 ? _hashesOfAccount.Take(accountId.ToString(CultureInfo.InvariantCulture)) : _hashes.Take(sender);

    /// <summary>Returns true if the sender may try a password for an email address.</summary>
    /// <param name="device">The device, if the account has been opened on it before; it then has attempts of its own. Otherwise empty.</param>
    public bool MayGuess(IPAddress? sender, string email, string device) => device.Length > 0
        ? _guessesOfDevice.Take($"{email} {device}")
        : _guesses.Take(sender) && _guessesAtOne.Take(sender, email) && _guessesOfAll.Take(email);

    /// <summary>Gives the attempts back, because the password was right.</summary>
    public void Forgive(IPAddress? sender, string email, string device)
    {
        if (device.Length > 0)
        {
            _guessesOfDevice.GiveBack($"{email} {device}");
            return;
        }

        _guesses.GiveBack(sender);
        _guessesAtOne.GiveBack(sender, email);
        _guessesOfAll.GiveBack(email);
    }

    public bool MayMail(IPAddress? sender, string email) => _mails.Take(sender) && _mailsToOne.Take(email);
}
