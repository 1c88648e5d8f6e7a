namespace Studio.Game;

/// <summary>The player's daily bonuses. So far a bonus can't be claimed, so the first claim is all there is to ask about.</summary>
public sealed class DailyBonusManager
{
    private static readonly Logger _log = Logger.For<DailyBonusManager>();
    private Player _player = null!;

    public void Init(Player player) => _player = player;

    /// <summary>Whether the player may claim a bonus now.</summary>
    public bool HasClaimableReward(int dailyBonusEtid, DateTime currentTime)
    {
        if (_player.GetEntityTemplateById(dailyBonusEtid) is not { } et)
        {
            _log.Error($"Couldn't find daily bonus manager by id {dailyBonusEtid}");
            return false;
        }

        return et.Components?.DailyBonus is { } bonus
            && ServiceLocator.Requirements.CheckVisibleAndUnlocked(bonus, _player, currentTime)
            && !_player.DailyBonus.ContainsKey(dailyBonusEtid);
    }
}
