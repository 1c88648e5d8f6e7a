using System.Net;

namespace Studio.Backend;

/// <summary>
/// Keeps those who guess from trying all passwords, and from filling mailboxes; and one who wants to be many from making accounts without end.
/// Nobody alone can use up what an account has for all, and so lock its player out.
/// </summary>
internal sealed class SignInLimits(TimeProvider time)
{
    private readonly SenderAttempts _accounts = new(100, TimeSpan.FromMinutes(1), time);
    private readonly SenderAttempts _guesses = new(50, TimeSpan.FromMinutes(1), time);
    private readonly SenderAttempts _guessesAtOne = new(10, TimeSpan.FromMinutes(5), time);
    private readonly Attempts _guessesOfAll = new(100, TimeSpan.FromMinutes(1), time);
    private readonly SenderAttempts _mails = new(20, TimeSpan.FromMinutes(1), time);
    private readonly Attempts _mailsToOne = new(3, TimeSpan.FromMinutes(20), time);

    /// <summary>Whether somebody may make another account. A whole school can begin at once.</summary>
    public bool MayJoin(IPAddress? sender) => _accounts.Take(sender);

    /// <summary>Whether somebody may try a password, or have one hashed, for an address.</summary>
    public bool MayGuess(IPAddress? sender, string email) => _guesses.Take(sender) && _guessesAtOne.Take(sender, email) && _guessesOfAll.Take(email);

    /// <summary>The password was right.</summary>
    public void Forgive(IPAddress? sender, string email)
    {
        _guesses.GiveBack(sender);
        _guessesAtOne.GiveBack(sender, email);
        _guessesOfAll.GiveBack(email);
    }

    public bool MayMail(IPAddress? sender, string email) => _mails.Take(sender) && _mailsToOne.Take(email);
}
