namespace Studio.Game;

/// <summary>The store in which products are bought for money.</summary>
public interface IIAPManager
{
    /// <summary>What must be ready before other managers are made.</summary>
    void PreInit();

    /// <summary>Connects the store and loads its products, which may take as long as it likes.</summary>
    Task<bool> Init();
}
