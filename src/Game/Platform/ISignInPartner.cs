namespace Studio.Game;

/// <summary>A company whose accounts open the game's too.</summary>
public interface ISignInPartner
{
    /// <summary>Lets the player sign in there. Gives null when they don't.</summary>
    /// <param name="permissions">What the game wants to know of the account.</param>
    /// <param name="isLimited">The partner must not follow what the player does here.</param>
    Task<PartnerAccount?> SignIn(IReadOnlyList<string> permissions, bool isLimited = false);

    /// <summary>Lets the player invite others by the partner's own dialog, and ends with it.</summary>
    Task Invite(string message);
}
