namespace Studio.Game;

/// <summary>The link with which a player invites friends. Invite links are not made yet.</summary>
public sealed class PersonalInviteLinkManager
{
    private static readonly Logger _log = Logger.For<PersonalInviteLinkManager>();

    public Task GenerateInviteLinkIfRequired()
    {
        _log.Info("Invite links are not made yet");
        return Task.CompletedTask;
    }
}
