namespace Studio.Game;

/// <summary>A company whose accounts can be used to sign in to the game.</summary>
public interface ISignInPartner
{
    /// <summary>Lets the player sign in with the partner. Returns null if they cancel.</summary>
    /// <param name="permissions">The account data that the game requests access to.</param>
    /// <param name="isLimited">True if the partner must not track the player in the game.</param>
    Task<PartnerAccount?> SignIn(IReadOnlyList<string> permissions, bool isLimited = false);

    /// <summary>Shows the partner's dialog for inviting friends. Completes when it closes.</summary>
    Task Invite(string message);
}
