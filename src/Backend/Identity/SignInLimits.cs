using System.Net;

namespace Studio.Backend;

/// <summary>
/// Keeps those who guess from trying all passwords, and from filling mailboxes. Nobody alone can use up what an account has for all, and
/// so lock its player out.
/// </summary>
internal sealed class SignInLimits(TimeProvider time)
{
    private readonly Attempts _guesses = new(50, TimeSpan.FromMinutes(1), time);
    private readonly Attempts _guessesAtOne = new(10, TimeSpan.FromMinutes(5), time);
    private readonly Attempts _guessesOfAll = new(100, TimeSpan.FromMinutes(1), time);
    private readonly Attempts _mails = new(20, TimeSpan.FromMinutes(1), time);
    private readonly Attempts _mailsToOne = new(3, TimeSpan.FromMinutes(20), time);

    /// <summary>Whether somebody may try a password, or have one hashed, for an address.</summary>
    public bool MayGuess(IPAddress? sender, string email) =>
        _guesses.Take(Attempts.NameOf(sender)) && _guessesAtOne.Take(Attempts.NameOf(sender) + " " + email) && _guessesOfAll.Take(email);

    /// <summary>The password was right.</summary>
    public void Forgive(IPAddress? sender, string email)
    {
        _guesses.GiveBack(Attempts.NameOf(sender));
        _guessesAtOne.GiveBack(Attempts.NameOf(sender) + " " + email);
        _guessesOfAll.GiveBack(email);
    }

    public bool MayMail(IPAddress? sender, string email) => _mails.Take(Attempts.NameOf(sender)) && _mailsToOne.Take(email);
}
