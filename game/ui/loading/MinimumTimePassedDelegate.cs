namespace App.Loading;

public delegate bool MinimumTimePassedDelegate();
