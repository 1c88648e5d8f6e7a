namespace Studio.Game;

/// <summary>Buys products in the store of Android phones.</summary>
public sealed class AndroidIAPManager() : StoreIAPManager("Android", "Android")
{
    protected override int Retries => GameState.Player.GetExperimentVariant("iap_init_retry", 0) >= 1 ? 5 : 0;
}
