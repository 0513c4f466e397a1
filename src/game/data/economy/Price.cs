namespace Haulvane.Game.Data;

/// <summary>What something costs. Parts are present or absent; never change one in place, records share them.</summary>
public sealed class Price
{
    public PriceHard? price_hard;
    public PriceSoft? price_soft;
    public PriceFuel? price_fuel;
    public PriceInapp? price_inapp;
    public PriceFree? price_free;
    public PriceAds? price_ads;

    public Price() { }

    public Price(Price source)
    {
        price_hard = source.price_hard == null ? null : new() { amount = source.price_hard.amount };
        price_soft = source.price_soft == null ? null : new() { amount = source.price_soft.amount };
        price_inapp = source.price_inapp == null ? null : new() { title = source.price_inapp.title };
        price_free = source.price_free == null ? null : new() { button_text = source.price_free.button_text };
    }

    public static Price Soft(int amount) => new() { price_soft = new() { amount = amount } };
    public static Price Hard(int amount) => new() { price_hard = new() { amount = amount } };

    public bool IsFree() => price_free != null;

    public int GetAmount() => price_hard?.amount ?? price_soft?.amount ?? 0;

    /// <summary>Hard and soft parts added; other parts are dropped.</summary>
    public static Price? operator +(Price? c1, Price? c2)
    {
        if (c1 == null) return c2 == null ? null : new Price(c2);
        if (c2 == null) return new Price(c1);
        return new Price
        {
            price_hard = new() { amount = (c1.price_hard?.amount ?? 0) + (c2.price_hard?.amount ?? 0) },
            price_soft = new() { amount = (c1.price_soft?.amount ?? 0) + (c2.price_soft?.amount ?? 0) },
        };
    }
}

public sealed class PriceHard { public int amount; }

public sealed class PriceSoft { public int amount; }

public sealed class PriceFuel { public int amount; }

/// <summary>The store's name of a product.</summary>
public sealed class PriceInapp { public string title = ""; }

public sealed class PriceFree { public string button_text = ""; }

public sealed class PriceAds { public string button_text = ""; }
