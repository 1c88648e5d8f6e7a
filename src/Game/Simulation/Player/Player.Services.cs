/*
 * Creates each of the player's managers on first use and then keeps it, so callers share one
 * instance and its state.
 */
namespace Studio.Game;

public sealed partial class Player
{
    private RandomManager? _rng;
    private LootTableManager? _loot;
    private DailyBonusManager? _dailyBonusManager;

    /// <summary>The player's random streams, which continue from their state in the last session.</summary>
    public RandomManager Random => _rng ??= new RandomManager(this);

    public LootTableManager Loot => _loot ??= new LootTableManager(this);

    public DailyBonusManager DailyBonusManager
    {
        get
        {
            if (_dailyBonusManager is null)
            {
                // Stored before Init runs, so code that reads this property during Init gets this
                // manager instead of creating another.
                _dailyBonusManager = new DailyBonusManager();
                _dailyBonusManager.Init(this);
            }

            return _dailyBonusManager;
        }
    }
}
