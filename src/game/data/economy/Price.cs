/*
 * Represents a cost as optional parts, where null means that a part is absent and an amount of 0
 * is still a present part. Multiplying, dividing and adding build a new Price with parts of their
 * own and leave the operands alone, so a price shared by records can be used in them directly.
 */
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

    /// <summary>
    /// Only the presence of the free part counts: Soft(0).IsFree() is false.
    /// </summary>
    public bool IsFree() => price_free != null;

    /// <summary>
    /// Hard goes before soft, and the two are not summed: 5 hard with 100 soft gives 5, and a hard
    /// part of 0 still gives 0. A price with neither also gives 0, so 0 doesn't prove that
    /// something is free.
    /// </summary>
    public int GetAmount() => price_hard?.amount ?? price_soft?.amount ?? 0;

    /// <summary>
    /// The product is formed as a long, which holds any product of two ints, and then limited to
    /// the int range: 2,000,000,000 times 2 gives 2,147,483,647 instead of wrapping to a negative
    /// price.
    /// </summary>
    public Price multiply(int multiplier) => Scaled(amount => (int)Math.Clamp((long)amount * multiplier, int.MinValue, int.MaxValue));

    /// <summary>Rounded towards zero.</summary>
    public Price divide(int divider) => Scaled(amount => amount / divider);

    /// <summary>Hard and soft parts added; other parts are dropped.</summary>
    public static Price? operator +(Price? c1, Price? c2)
    {
        // Null counts as nothing to add, so a running total may start as null. With one operand
        // null the result is still a new object, not the other operand itself.
        if (c1 == null) return c2 == null ? null : new Price(c2);
        if (c2 == null) return new Price(c1);
        // Soft(100) + Soft(50) gives 150 soft and a null hard part, so GetAmount returns 150.
        // Hard(5) + Soft(10) keeps both parts.
        return new Price
        {
            // A part of 0 would stand before the one that counts.
            price_hard = (c1.price_hard ?? c2.price_hard) == null ? null : new() { amount = (c1.price_hard?.amount ?? 0) + (c2.price_hard?.amount ?? 0) },
            price_soft = (c1.price_soft ?? c2.price_soft) == null ? null : new() { amount = (c1.price_soft?.amount ?? 0) + (c2.price_soft?.amount ?? 0) },
        };
    }

    /// <summary>
    /// The function runs once for each present hard, soft or fuel part. Dividing by 0 therefore
    /// throws only if the price has one of these.
    /// </summary>
    private Price Scaled(Func<int, int> scale) => new()
    {
        price_hard = price_hard == null ? null : new() { amount = scale(price_hard.amount) },
        price_soft = price_soft == null ? null : new() { amount = scale(price_soft.amount) },
        price_fuel = price_fuel == null ? null : new() { amount = scale(price_fuel.amount) },
        price_inapp = price_inapp == null ? null : new(),
        price_ads = price_ads == null ? null : new(),
    };
}

public sealed class PriceHard { public int amount; }

public sealed class PriceSoft { public int amount; }

public sealed class PriceFuel { public int amount; }

/// <summary>The store's name of a product.</summary>
public sealed class PriceInapp { public string title = ""; }

public sealed class PriceFree { public string button_text = ""; }

public sealed class PriceAds { public string button_text = ""; }
