namespace App.BackBttn;

public delegate Task BeforeLoadingScreenDelegate();
