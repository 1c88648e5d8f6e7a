namespace Studio.Game;

// Invitations that the match service hands out to players who want to meet somebody.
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

    /// <summary>Lets the service invite the player.</summary>
    /// <param name="delay">Seconds until then; below 0 for the usual time.</param>
    /// <param name="force">However short ago that was asked for.</param>
    public async Task<bool> RegisterForInvitations(int delay, bool force)
    {
        if (Service.Me is not { PendingInvitations.Count: 0 } me || (!force && Now - me.LastQueuedForInvites < Tuning.InvitationQueueRetrySeconds))
        {
            return false;
        }

        await Service.RegisterForInvitations(delay < 0 ? Tuning.InvitationDefaultDelaySeconds : delay);
        return true;
    }

    /// <summary>Each time the player comes: who plays much invites others, who plays little may be invited.</summary>
    public async Task MeetStrangers()
    {
        await SendQuietInvitesIfNecessary();
        await EnqueueForQuietInvitesIfNecessary();
    }

    /// <summary>Lets the service invite players who come often and play little.</summary>
    public async Task<bool> EnqueueForQuietInvitesIfNecessary() => Service.Me is { } me
        && Feature.IsUnlocked(KnownETs.QuietInvitesQueue)
        && SpeaksEnglish
        && GameState.Player.DauCount >= Tuning.InvitationQueueRetentionDays
        && !IsPowerUser
        && me.InviteStrikes < Tuning.InvitationStrikeLimit
        && !HasSilentMatch
        && (me.LastInviteReceived < 1 || Now >= me.LastInviteReceived + (Tuning.InvitationReceiveCooldownRate * (1L + me.InviteStrikes)))
        && await RegisterForInvitations(-1, force: false);

    /// <summary>Invites others for a player who plays a lot.</summary>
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

    /// <summary>Makes matches of the invitations that wait for the player. Whatever comes of it, each is asked for once.</summary>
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
