using System.Globalization;
using System.Net;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Keeps those who guess from trying all passwords, and from filling mailboxes; and one who wants to be many from making accounts without end.
/// Nobody alone can use up what an account has for all, and so lock its player out.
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

    /// <summary>Whether somebody may make another account. A whole school can begin at once.</summary>
    public bool MayJoin(SqliteConnection connection, IPAddress? sender) => _accounts.Take(connection, sender);

    /// <summary>Whether somebody may hear that an address has no account.</summary>
    public bool MayAsk(IPAddress? sender) => _strangers.Take(sender);

    /// <summary>Whether somebody may have a password hashed, which takes a while.</summary>
    /// <param name="accountId">0 for a new one.</param>
    public bool MayHash(IPAddress? sender, long accountId) => accountId > 0 ? _hashesOfAccount.Take(accountId.ToString(CultureInfo.InvariantCulture)) : _hashes.Take(sender);

    /// <summary>Whether somebody may try a password for an address.</summary>
    /// <param name="device">The device, if the account has been opened there before: then it has tries of its own.</param>
    public bool MayGuess(IPAddress? sender, string email, string device) => device.Length > 0
        ? _guessesOfDevice.Take($"{email} {device}")
        : _guesses.Take(sender) && _guessesAtOne.Take(sender, email) && _guessesOfAll.Take(email);

    /// <summary>The password was right.</summary>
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
