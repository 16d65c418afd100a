using Zerin.Promises.V1.Interfaces;

namespace App.Activities.Books.Stack.Promises;

/// <summary>Hands a method, besides the value, what was known when it was attached; so it can be named instead of wrapped.</summary>
public static class PromiseArguments
{
    public static IPromise<T> Then<T, P1>(this IPromise<T> promise, Action<T, P1> callback, P1 property1) =>
        promise.Then(value => callback(value, property1));

    public static IPromise<T> Then<T, P1, P2>(this IPromise<T> promise, Action<T, P1, P2> callback, P1 property1, P2 property2) =>
        promise.Then(value => callback(value, property1, property2));

    public static IPromise<T> Then<T, P1, P2, P3>(this IPromise<T> promise, Action<T, P1, P2, P3> callback, P1 property1, P2 property2, P3 property3) =>
        promise.Then(value => callback(value, property1, property2, property3));

    public static IPromise<T2> Then<T, T2, P1>(this IPromise<T> promise, Func<T, P1, IPromise<T2>> callback, P1 property1) =>
        promise.Chain(callback, property1);

    public static IPromise<T2> Then<T, T2, P1, P2>(this IPromise<T> promise, Func<T, P1, P2, IPromise<T2>> callback, P1 property1, P2 property2) =>
        promise.Chain(callback, property1, property2);

    public static IPromise<T2> Then<T, T2, P1, P2, P3>(
        this IPromise<T> promise, Func<T, P1, P2, P3, IPromise<T2>> callback, P1 property1, P2 property2, P3 property3) =>
        promise.Chain(callback, property1, property2, property3);

    public static IPromise<T2> Chain<T, T2, P1>(this IPromise<T> promise, Func<T, P1, IPromise<T2>> callback, P1 property1) =>
        promise.Chain(value => callback(value, property1));

    public static IPromise<T2> Chain<T, T2, P1, P2>(this IPromise<T> promise, Func<T, P1, P2, IPromise<T2>> callback, P1 property1, P2 property2) =>
        promise.Chain(value => callback(value, property1, property2));

    public static IPromise<T2> Chain<T, T2, P1, P2, P3>(
        this IPromise<T> promise, Func<T, P1, P2, P3, IPromise<T2>> callback, P1 property1, P2 property2, P3 property3) =>
        promise.Chain(value => callback(value, property1, property2, property3));
}
