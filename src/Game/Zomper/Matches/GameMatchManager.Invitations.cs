namespace Studio.Game;

// Invitations that the match service distributes among players who are looking for opponents.
public sealed partial class GameMatchManager
{
    private static GlobalTuningComponent Tuning => GameState.Player.Tuning;

    private bool HasSilentMatch => AllMatches.Values.Any(match => match is { Status: Match.MatchStatus_InProgress, WasSilentInvite: true });

    private static bool IsPowerUser
    {
        get
        {
            var player = GameState.Player;
            int turnsPerDay = player.DauCount == 0 ? 0 : player.TurnsCompleted / player.DauCount;
            return GameAdTuning.GetProgressionLevel(player) == AdTuningProgression.High && turnsPerDay >= Tuning.InvitationPowerUserThreshold;
        }
    }

    private static bool SpeaksEnglish => ServiceLocator.Preferences.Locale == "en-US";

    /// <summary>Allows the service to invite the player.</summary>
    /// <param name="delay">Seconds until the player can be invited; negative for the default.</param>
    /// <param name="force">True to register even if the last registration was only a short time ago.</param>
    public async Task<bool> RegisterForInvitations(int delay, bool force)
    {
        if (Service.Me is not { PendingInvitations.Count: 0 } me || (!force && Now - me.LastQueuedForInvites < Tuning.InvitationQueueRetrySeconds))
        {
            return false;
        }

        await Service.RegisterForInvitations(delay < 0 ? Tuning.InvitationDefaultDelaySeconds : delay);
        return true;
    }

    /// <summary>Called when the game has started: players who play a lot invite others, and players who play little can be invited.</summary>
    public async Task MeetStrangers()
    {
        await SendQuietInvitesIfNecessary();
        await EnqueueForQuietInvitesIfNecessary();
    }

    /// <summary>Registers the player for invitations if they come back often, but play little.</summary>
    public async Task<bool> EnqueueForQuietInvitesIfNecessary() => Service.Me is { } me
        && Feature.IsUnlocked(KnownETs.QuietInvitesQueue)
        && SpeaksEnglish
        && GameState.Player.DauCount >= Tuning.InvitationQueueRetentionDays
        && !IsPowerUser
        && me.InviteStrikes < Tuning.InvitationStrikeLimit
        && !HasSilentMatch
        && (me.LastInviteReceived < 1 || Now >= me.LastInviteReceived + (Tuning.InvitationReceiveCooldownRate * (1L + me.InviteStrikes)))
        && await RegisterForInvitations(-1, force: false);

    /// <summary>Invites others if the player plays a lot.</summary>
    public async Task<bool> SendQuietInvitesIfNecessary() => Service.Me is { } me
        && Feature.IsUnlocked(KnownETs.QuietInvitesSend)
        && SpeaksEnglish
        && GameState.Player.DauCount >= Tuning.InvitationQueueRetentionDays
        && IsPowerUser
        && me.InviteAcceptStrikes < Tuning.InvitationAcceptStrikeLimit
        && !HasSilentMatch
        && (me.LastInviteSent <= 0 || Now >= me.LastInviteSent + (Tuning.InvitationSendCooldownRate * (1L + me.InviteAcceptStrikes)))
        && (await SendInvites(Tuning.InvitationBatchSize)).Successful;

    public Task<MatchReply> SendInvites(int batchSize) => Service.SendInvites(
        batchSize < 1 ? Tuning.InvitationBatchSize : batchSize,
        Loc.alize("quiet_invite_title", "screenName", ServiceLocator.Social.Profiles.Me?.ScreenNameWithoutSuffix ?? ""),
        Loc.alize("quiet_invite_body"));

    /// <summary>Creates matches from the player's pending invitations. Each invitation is only tried once, even if it fails.</summary>
    public async Task ActivatePendingInvitations()
    {
        if (Service.Me is not { } me || GameState.Player.GetExperimentVariant("main_lobby_redesign", 0) > 0)
        {
            return;
        }

        foreach (var invitation in me.PendingInvitations.Where(invitation => _usedInvitations.Add(invitation.UniqueId)).ToList())
        {
            await ActivateInvite(invitation);
        }
    }

    private readonly HashSet<string> _usedInvitations = [];

    private async Task<bool> ActivateInvite(PendingInvitation invite) => (await CreateCustomMatch(
        invite.FromPlayer, "invitation", ServiceLocator.Preferences.Locale, isBotMatch: false, GameFormatDefault, 0, invite.UniqueId)).ErrorCode == 0;
}
